using Raylib_cs;

namespace Engine.Drawing;

/// <summary>
/// Vertices and triangles. A mesh can be created on any thread. It is uploaded to the graphics card when it is first
/// drawn, and freed there by Dispose.
/// </summary>
public sealed unsafe class Mesh : IDisposable
{
    Raylib_cs.Mesh handle;
    bool isUploaded;

    public Vector3[] Positions { get; init; } = [];
    public Vector3[]? Normals { get; init; }
    public Vector2[]? Uv { get; init; }

    /// <summary>Baked light of each vertex: how much open sky (x) and sun (y) reach it.</summary>
    public Vector2[]? Light { get; init; }
    public Colour[]? Colours { get; init; }

    /// <summary>For each vertex, how much each colour channel of the shader's detail texture shows.</summary>
    public Vector4[]? DetailWeights { get; init; }
    public byte[]? BoneIds { get; init; }
    public Vector4[]? BoneWeights { get; init; }
    public ushort[] Indices { get; init; } = [];

    public int TriangleCount => Indices.Length / 3;
    public bool IsDisposed { get; private set; }

    Vector3? boundingBoxLow;
    Vector3? boundingBoxHigh;
    public Vector3 Low => boundingBoxLow ??= Positions.Aggregate(new Vector3(float.MaxValue), Vector3.Min);
    public Vector3 High => boundingBoxHigh ??= Positions.Aggregate(new Vector3(float.MinValue), Vector3.Max);

    ~Mesh() => FreeOnGraphicsCard();

    internal ref Raylib_cs.Mesh Handle
    {
        get
        {
            ObjectDisposedException.ThrowIf(IsDisposed, this);
            if (!isUploaded)
            {
                Upload();
            }
            return ref handle;
        }
    }

    /// <summary>Uploads the mesh to the graphics card before it is first drawn.</summary>
    public void Upload()
    {
        if (isUploaded || IsDisposed)
        {
            return;
        }
        isUploaded = true;
        handle = new Raylib_cs.Mesh { VertexCount = Positions.Length, TriangleCount = TriangleCount };
        fixed (
            void* places = Positions,
                normals = Normals,
                uv = Uv,
                light = Light,
                colours = Colours,
                detail = DetailWeights,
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
        // The graphics card has its own copy now. Raylib only checks whether there are indices, so a small dummy replaces
        // them.
        handle.Vertices =
            handle.Normals =
            handle.TexCoords =
            handle.TexCoords2 =
            handle.Tangents =
            handle.BoneWeights =
                null;
        handle.Colors = handle.BoneIds = null;
        handle.Indices = (ushort*)Raylib.MemAlloc(4);
        Graphics.CountNewResource();
    }

    /// <summary>Frees the mesh on the graphics card. The next drawing uploads it again.</summary>
    public void Unload() => FreeOnGraphicsCard();

    public void Dispose()
    {
        if (IsDisposed)
        {
            return;
        }
        IsDisposed = true;
        FreeOnGraphicsCard();
        GC.SuppressFinalize(this);
    }

    void FreeOnGraphicsCard()
    {
        if (!isUploaded)
        {
            return;
        }
        isUploaded = false;
        var old = handle;
        old.BoneMatrices = null;
        Graphics.ReleaseLater(() => Raylib.UnloadMesh(old));
    }
}
