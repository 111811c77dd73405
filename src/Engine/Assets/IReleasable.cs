namespace Engine;

/// <summary>Holds an asset that it can load again.</summary>
interface IReleasable
{
    void Release();
}
