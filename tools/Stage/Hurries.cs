namespace Strikora.Stage;

/// <summary>
/// Goes through the menu by quick presses, and reports where the same presses lead elsewhere when they are made slowly.
/// </summary>
static class Hurries
{
    const int UnseenTextureSize = 64;

    public static int Run(Options options)
    {
        Pictures.MostTextureSize = UnseenTextureSize;
        Device.Browser = _ => { };
        int unheard = 0;
        int wrong = 0;
        foreach (string screen in options.Screens.Keys)
        {
            foreach (var hurry in Hurry.On(screen))
            {
                Console.WriteLine($"{screen}: {hurry}");
                unheard += hurry.IsUnheard ? 1 : 0;
                wrong += hurry.IsUnheard ? 0 : 1;
            }
        }
        Console.WriteLine(
            $"{wrong} times quick presses led elsewhere than slow ones; {unheard} times the last of them were ignored."
        );
        return wrong == 0 ? 0 : 1;
    }
}
