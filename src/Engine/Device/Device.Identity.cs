using System.Security.Cryptography;
using System.Text;

namespace Engine;

public static partial class Device
{
    static string? identifier;

    /// <summary>Pixels per inch of the display, as the window reports them.</summary>
    public static float Dpi { get; set; } = 96;

    /// <summary>
    /// Text from which the encryption keys of the saves derive. It is stored in the data folder, so that a copy of the
    /// folder also works on another machine.
    /// </summary>
    public static string Identifier
    {
        get => identifier ??= LoadOrCreateIdentifier();
        set => identifier = value;
    }

    static string? HashMachineId(string? id) =>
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
        return Disk.Read("/etc/machine-id") is { } bytes ? Encoding.UTF8.GetString(bytes) : null;
    }

    static string LoadOrCreateIdentifier()
    {
        string file = Path.Combine(DataFolder, "device");
        string name = Encoding.ASCII.GetString(SafeFile.Read(file) ?? []);
        if (name.Length != 32)
        {
            SafeFile.RenameDamagedFile(file, "it holds no valid machine identifier.");
            name = HashMachineId(MachineId()) ?? Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));
        }
        SafeFile.WriteWithNextSave(file, Encoding.ASCII.GetBytes(name));
        return name;
    }
}
