using System.Security.Cryptography;
using System.Text;

namespace Engine;

public static partial class Device
{
    static string? identifier;

    /// <summary>Pixels an inch, as the window reports them.</summary>
    public static float Dpi { get; set; } = 96;

    /// <summary>
    /// The same text on every run on this machine. Encryption keys derive from it, so it holds
    /// nothing that may change, such as the name of the host.
    /// </summary>
    public static string Identifier
    {
        get => identifier ??= Hashed(MachineId()) ?? KeptIdentifier();
        set => identifier = value;
    }

    static string? Hashed(string? id) =>
        string.IsNullOrWhiteSpace(id)
            ? null
            : Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes("strikora " + id.Trim())))[..32];

    static string? MachineId()
    {
        if (OperatingSystem.IsWindows())
        {
            return Microsoft.Win32.Registry.GetValue(
                    @"HKEY_LOCAL_MACHINE\SOFTWARE\Microsoft\Cryptography",
                    "MachineGuid",
                    null
                ) as string;
        }
        return SafeFile.Read("/etc/machine-id") is { } bytes ? Encoding.UTF8.GetString(bytes) : null;
    }

    /// <summary>Where the system has no machine id, a random one is kept in the data folder.</summary>
    static string KeptIdentifier()
    {
        string file = Path.Combine(DataFolder, "device");
        if (SafeFile.Read(file) is { Length: 32 } kept)
        {
            return Encoding.ASCII.GetString(kept);
        }
        string fresh = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));
        SafeFile.Write(file, Encoding.ASCII.GetBytes(fresh));
        return fresh;
    }
}
