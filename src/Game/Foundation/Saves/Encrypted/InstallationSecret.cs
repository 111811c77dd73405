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
        string file = Path.Combine(Core.DataPath, "key");
        if (from == file)
        {
            return;
        }
        // Where the disk doesn't give it out, the new one is never written: see SafeFile.Fault.
        string text = Encoding.ASCII.GetString(SafeFile.Read(file) ?? []);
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
