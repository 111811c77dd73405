namespace Engine;

/// <summary>Holds an asset that can be released, and loaded again later.</summary>
interface IReleasable
{
    void Release();
}
