using System.Security.Cryptography;
using System.Text;

namespace Strikora.Foundation;

/// <summary>
/// The password of the encrypted store and the salt of the checked preferences: random, made on the first run, and kept
/// in a file that only the player's own account can read. Without it, coins and progress no longer open.
/// </summary>
static class InstallationSecret
{
    const int PasswordLength = 32;
    const int SaltLength = 36;
    const string Characters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_";

    static string from = "";
    static string password = "";
    static string salt = "";

    static InstallationSecret() => Caches.Register(() => from = "");

    public static string FilePath => Path.Combine(Core.DataPath, "key");

    /// <summary>Also true on the first run, when there is none yet.</summary>
    public static bool IsReadable => SafeFile.Read(FilePath) != null || !File.Exists(FilePath);

    public static string Password
    {
        get
        {
            Load();
            return password;
        }
    }
    public static string Salt
    {
        get
        {
            Load();
            return salt;
        }
    }

    static void Load()
    {
        string file = FilePath;
        if (from == file)
        {
            return;
        }
        byte[]? bytes = SafeFile.Read(file);
        // A key file that can't be read just now is never replaced: a new key would lose the coins for good.
        if (bytes == null && File.Exists(file))
        {
            throw new IOException($"The game can't read its own file {file}.");
        }
        string text = Encoding.ASCII.GetString(bytes ?? []);
        if (text.Length != PasswordLength + SaltLength)
        {
            SafeFile.SetAside(file, "it is no key.");
            text = RandomNumberGenerator.GetString(Characters, PasswordLength + SaltLength);
        }
        SafeFile.KeepWithOthers(file, Encoding.ASCII.GetBytes(text), onlyOwner: true);
        from = file;
        password = text[..PasswordLength];
        salt = text[PasswordLength..];
    }
}
