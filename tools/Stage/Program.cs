using Engine.Drawing;
using Strikora.Content;
using Strikora.Stage;

string usage = """
    stage play FILE [--out DIR] [--size 1280x720] [--seed N] [--data DIR] [--language en] [--scene NAME] [--all-frames]
        runs the game by a script of timed steps (see tools/Stage/Script.cs) and takes pictures;
        with --hitches 50 in real time, and tells whose turn it was in each frame that took longer than 50 ms;
        --own-work leaves out what it only waited for, such as a processor that draws the pictures
    stage screens [--out DIR] [--size 1280x720] [--language en] [--only NAME,...]
        pictures every screen, or those whose names begin so, and says what is untranslated, missing or without room
    stage open [--state fresh|basics|champion]
        the real game in a window, on saves of its own: nothing played, the career won, or everything won with coins to spend;
        stage play takes --state too
    stage matches --count N --seed N [--home ID] [--away ID] [--length 1..5] [--set NAME=VALUE,...]
        the computer plays itself without a window; one line of JSON a match, and with --figures how the teams played in all;
        --board FILE [--from SECONDS] draws 15 seconds of the first match from above, such as those after its knotAt;
        with --user beginner, good, runner, slider or restless somebody plays one side through stick and buttons, and figures
        tell how the game answered him; --stories lists each second and more in which his stick moved nobody
    stage levels [--only PRACTICE,...] [--count 20] [--seed N] [--skill beginner,fair,good,idle]
        bots play every node's level without a window; one line of JSON for each node and skill. A practice is named by its
        number or the beginning of its level's name. --pictures DIR [--weather rain] [--language de] takes a sheet of each instead
    stage measure [--scene NAME] [--size 1280x720] [--language en]
        what a scene at rest costs in time, draw calls and memory
    stage kickabout [--count N] [--seconds 300] [--seed N] [--set NAME=VALUE,...]
        the same without clock and set pieces; tells in figures how the teams play, and what other values do
    stage opening COMMAND [--count N]
        how long after COMMAND, such as ./play, the first picture stands on the screen (needs Xvfb)
    stage photographs FOLDER [--only levels|PRACTICE,...]
        takes the pictures that the menus show; to be run after every change to the stadium, the figures or the cups
    stage rounds [--count N] [--seconds 20]
        menu and match in turn: tells what each match leaves behind in memory and on the graphics card
    stage scenes
        lists what --scene can open
    stage flights FILE
        records the penalties that the goals know by heart; to be run after every change to the ball or the pitch
    """;

Registration.Register();
LoggedErrors.Watch();
try
{
    int result = Run();
    if (LoggedErrors.TakeUnexpected() is [var first, ..] errors)
    {
        Console.Error.WriteLine($"The game logged {errors.Length} error(s). The first: {first}");
        return 1;
    }
    return result;
}
catch (Exception e) when (e is UsageException or NoDisplayException)
{
    Console.Error.WriteLine(e.Message);
    return 2;
}

int Run()
{
    switch (args.FirstOrDefault())
    {
        case "play":
            return Play.Run(new(args.Skip(1)));
        case "open":
            return OpenGame.Run(new(args.Skip(1)));
        case "screens":
            return ScreenPictures.Run(new(args.Skip(1)));
        case "matches":
            return WholeMatches.Run(new(args.Skip(1)));
        case "levels":
            return Levels.Run(new(args.Skip(1)));
        case "measure":
            return Measure.Run(new(args.Skip(1)));
        case "opening":
            return Opening.Run(new(args.Skip(1)));
        case "photographs":
            return Photographer.Run(new(args.Skip(1)));
        case "rounds":
            return Rounds.Run(new(args.Skip(1)));
        case "kickabout":
            return Kickabouts.Run(new(args.Skip(1)));
        case "scenes":
            foreach (string name in DevelopmentScenes.Names)
            {
                Console.WriteLine(name);
            }
            return 0;
        case "flights" when args.Length == 2:
            FlightScene.Save(FlightScene.Record(), args[1]);
            return 0;
        default:
            Console.Error.WriteLine(usage);
            return 2;
    }
}
