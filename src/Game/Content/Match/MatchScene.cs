using Engine.Animation;
using Engine.Drawing;

namespace Strikora.Content;

/// <summary>Number 2, and 15 for trying: all of a match but its stadium. The order of waking matters; the match itself comes last.</summary>
static class MatchScene
{
    public static void Build(Scene scene)
    {
        new SceneObject("Sounds").Add<AudioManager>();
        BallTemplate.Template.Create();
        new SceneObject("Statistics").Add<GameStats>();
        Leveling.Create();
        var teamA = NewTeam("Home");
        var teamB = NewTeam("Away");
        var view = new SceneObject("Camera");
        view.Add(new Camera { IsMain = true });
        view.Add(new Animator { Machine = CameraFlights.Build() });
        var follow = view.Add(
            new CameraFollowTarget { modes = CameraPresets.All(), blurEffect = MatchProps.Focus(view.Transform) }
        );

        var rules = new SceneObject("Rules");
        var settings = rules.Add<GameSettings>(ComputerPlay.Set);
        var ai = rules.Add<AI>(ComputerPlay.Set);

        var game = new Game
        {
            teamA = teamA,
            teamB = teamB,
            cameraFollow = follow,
            gameSettings = settings,
            ai = ai,
            selectedFormation = Definitions.Require<FormationSO>("formations/4-4-2"),
            playerTemplate = PlayerTemplates.FieldPlayer,
            brankarTemplate = PlayerTemplates.Goalkeeper,
            dummyBrankarTemplate = PlayerTemplates.DummyGoalkeeper,
            brankarShadowTemplate = KeeperShadow.Template,
            ovladanieTemplate = MatchControls.Template,
            achievementsPopup = AchievementPopupLayout.Template,
            pratciseBubbleTemplate = PratciseBubbleLayout.Template,
        };
        teamA.game = game;
        teamB.game = game;
        MatchProps.Place(game);
        MatchOverlay.Build(game);
        // It stands before the pitch until everybody is there, and again when the player leaves.
        (_, game.bgCanvas, game.bgEffect) = LoadingScreen.Build(shown: true);
        new SceneObject("Match").Add(game);
    }

    static Team NewTeam(string name)
    {
        var holder = new SceneObject(name);
        holder.Add<TeamAI>();
        return holder.Add<Team>();
    }
}
