namespace Strikora.Stage;

/// <summary>
/// Goes through the menu by quick presses, and reports where the same presses lead elsewhere when they are made slowly.
/// </summary>
static class QuickPressCheck
{
    const int MaxTextureSize = 64;

    public static int Run(Options options)
    {
        Pictures.MaxTextureSize = MaxTextureSize;
        int unheard = 0;
        int wrong = 0;
        foreach (string screen in options.SelectedScreens.Keys)
        {
            foreach (var hurry in QuickPressDifference.FindOnScreen(screen))
            {
                Console.WriteLine($"{screen}: {hurry}");
                unheard += hurry.IsPressIgnored ? 1 : 0;
                wrong += hurry.IsPressIgnored ? 0 : 1;
            }
        }
        Console.WriteLine(
            $"{wrong} times quick presses led elsewhere than slow ones; {unheard} times the last of them were ignored."
        );
        return wrong == 0 ? 0 : 1;
    }
}
