namespace Strikora.Foundation;

public enum EncryptionType
{
    None = 0,
    Standard = 1,
}
