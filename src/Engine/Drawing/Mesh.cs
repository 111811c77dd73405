using Raylib_cs;

namespace Engine.Drawing;

/// <summary>
/// Vertices and triangles. It may be made on any thread; it reaches the graphics card when it is first drawn and
/// leaves it on Dispose.
/// </summary>
public sealed unsafe class Mesh : IDisposable
{
    Raylib_cs.Mesh handle;
    bool uploaded;

    public Vector3[] Places { get; init; } = [];
    public Vector3[]? Normals { get; init; }
    public Vector2[]? Uv { get; init; }

    /// <summary>Baked light: how much open sky and sun the vertex sees.</summary>
    public Vector2[]? Light { get; init; }
    public Colour[]? Colours { get; init; }

    /// <summary>How much of each channel of a detail texture shows.</summary>
    public Vector4[]? Detail { get; init; }
    public byte[]? BoneIds { get; init; }
    public Vector4[]? BoneWeights { get; init; }
    public ushort[] Indices { get; init; } = [];

    public int Triangles => Indices.Length / 3;
    public bool IsDisposed { get; private set; }

    Vector3? low;
    Vector3? high;
    public Vector3 Low => low ??= Places.Aggregate(new Vector3(float.MaxValue), Vector3.Min);
    public Vector3 High => high ??= Places.Aggregate(new Vector3(float.MinValue), Vector3.Max);

    ~Mesh() => Free();

    internal ref Raylib_cs.Mesh Handle
    {
        get
        {
            ObjectDisposedException.ThrowIf(IsDisposed, this);
            if (!uploaded)
            {
                Upload();
            }
            return ref handle;
        }
    }

    /// <summary>Brings it to the graphics card ahead of its first drawing.</summary>
    public void Upload()
    {
        if (uploaded || IsDisposed)
        {
            return;
        }
        uploaded = true;
        handle = new Raylib_cs.Mesh { VertexCount = Places.Length, TriangleCount = Triangles };
        fixed (
            void* places = Places,
                normals = Normals,
                uv = Uv,
                light = Light,
                colours = Colours,
                detail = Detail,
                ids = BoneIds,
                weights = BoneWeights,
                indices = Indices
        )
        {
            handle.Vertices = (float*)places;
            handle.Normals = (float*)normals;
            handle.TexCoords = (float*)uv;
            handle.TexCoords2 = (float*)light;
            handle.Colors = (byte*)colours;
            handle.Tangents = (float*)detail;
            handle.BoneIds = (byte*)ids;
            handle.BoneWeights = (float*)weights;
            handle.Indices = (ushort*)indices;
            Raylib.UploadMesh(ref handle, false);
        }
        // The card has its copy. The indices only need to be there: their presence tells how to draw.
        handle.Vertices =
            handle.Normals =
            handle.TexCoords =
            handle.TexCoords2 =
            handle.Tangents =
            handle.BoneWeights =
                null;
        handle.Colors = handle.BoneIds = null;
        handle.Indices = (ushort*)Raylib.MemAlloc(4);
        Graphics.Made();
    }

    /// <summary>Leaves the graphics card until it is drawn again.</summary>
    public void Unload() => Free();

    public void Dispose()
    {
        if (IsDisposed)
        {
            return;
        }
        IsDisposed = true;
        Free();
        GC.SuppressFinalize(this);
    }

    void Free()
    {
        if (!uploaded)
        {
            return;
        }
        uploaded = false;
        var old = handle;
        old.BoneMatrices = null;
        Graphics.Release(() => Raylib.UnloadMesh(old));
    }
}
