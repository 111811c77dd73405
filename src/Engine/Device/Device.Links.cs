using System.Diagnostics;

namespace Engine;

public static partial class Device
{
    /// <summary>Opens a web page in the player's browser. Tests and tools put their own in place.</summary>
    public static Action<Uri> Browser { get; set; } =
        address => Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true })?.Dispose();

    /// <summary>Only complete http and https addresses are opened; anything else does nothing.</summary>
    public static void OpenLink(string address)
    {
        if (
            !Uri.TryCreate(address, UriKind.Absolute, out var uri)
            || (uri.Scheme != Uri.UriSchemeHttp && uri.Scheme != Uri.UriSchemeHttps)
        )
        {
            return;
        }
        try
        {
            Browser(uri);
        }
        catch (Exception e) when (e is System.ComponentModel.Win32Exception or InvalidOperationException)
        {
            Log.Warning($"No browser opened {uri}: {e.Message}");
        }
    }
}
