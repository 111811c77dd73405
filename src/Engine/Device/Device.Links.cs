using System.Diagnostics;

namespace Engine;

public static partial class Device
{
    /// <summary>Opens a web page in the player's browser. Tests replace this function.</summary>
    public static Action<Uri> OpenInBrowser { get; set; } =
        address =>
        {
            if (!IsUnattended)
            {
                Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true })?.Dispose();
            }
        };

    /// <summary>Opens a complete http or https address. Anything else is ignored.</summary>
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
            OpenInBrowser(uri);
        }
        catch (Exception e) when (e is System.ComponentModel.Win32Exception or InvalidOperationException)
        {
            Log.Warning($"No browser opened {uri}: {e.Message}");
        }
    }
}
