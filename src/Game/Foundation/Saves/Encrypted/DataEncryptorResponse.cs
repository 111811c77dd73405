namespace Strikora.Foundation;

/// <summary>How reading the encrypted file went.</summary>
public enum DataEncryptorResponse
{
    Unknown = 0,
    OK = 1,

    /// <summary>It belongs to another device or is damaged.</summary>
    CryptoException = 2,
    FileNotFound = 3,
    UnknownException = 4,

    /// <summary>There was none.</summary>
    NewFile = 5,
}
