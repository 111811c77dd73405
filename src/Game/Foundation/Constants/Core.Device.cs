namespace Strikora.Foundation;

public static partial class Core
{
    static int appVersion;

    public static string DeviceUniqueIdentifier => Device.Identifier;
    public static float Dpi => Device.Dpi;

    /// <summary>Folder in which the game keeps its save files.</summary>
    public static string DataPath =>
        string.IsNullOrEmpty(Device.DataFolder)
            ? Environment.GetFolderPath(Environment.SpecialFolder.ApplicationData)
            : Device.DataFolder;

    /// <summary>Version of the game as a number that grows with every release: 2.3.1 gives 2030100.</summary>
    public static int AppVersion => appVersion != 0 ? appVersion : appVersion = VersionNumber(Device.Version);

    internal static int VersionNumber(string version)
    {
        int number = 0;
        string[] parts = version.Split('.', 4);
        int[] weights = [1000000, 10000, 100, 1];
        for (int i = 0; i < parts.Length; i++)
        {
            if (int.TryParse(parts[i], NumberStyles.Integer, CultureInfo.InvariantCulture, out int part))
            {
                number += part * weights[i];
            }
        }
        return number;
    }

    public static bool HasGDPRConsent => Preferences.GetInt(GDPRConsentKey) == 1;

    public static void SetGDPRConsent(int consent) => Preferences.SetInt(GDPRConsentKey, consent);

    /// <summary>Resets the time scale and gravity, because a pause or the ball's flight may have changed them.</summary>
    public static void ResetConstants()
    {
        Time.Scale = BaseTimeScale;
        if (Physics.Gravity.Y != BaseGravityY)
        {
            Physics.Gravity = new(0, BaseGravityY, 0);
        }
    }
}
