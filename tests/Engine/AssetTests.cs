namespace Strikora.Tests.Engine;

public class AssetTests : IDisposable
{
    sealed class Crest(string key)
    {
        public string Key => key;
    }

    int createdCount;

    public AssetTests()
    {
        BackgroundWork.FinishesInNextFrame = true;
        AssetSource<Crest>.Register("Test/", CreateCrest);
    }

    Crest CreateCrest(string key)
    {
        if (key.EndsWith('?'))
        {
            throw new FileNotFoundException(key);
        }
        createdCount++;
        return new(key);
    }

    public void Dispose()
    {
        BackgroundWork.FinishesInNextFrame = false;
        Assets.SimulatedError = null;
    }

    [Fact]
    public void A_load_completes_one_frame_later_and_creates_the_asset_once()
    {
        var crest = new AssetReference<Crest>("Test/lion");
        int answers = 0;
        crest.Load().Completed += _ => answers++;
        crest.Load().Completed += _ => answers++;
        Assert.Equal((0, true, null), (answers, crest.CurrentLoad != null, crest.Asset));
        World.RunFrame(.016f);
        Assert.Equal((2, 1, "Test/lion"), (answers, createdCount, crest.Asset!.Key));
        crest.Release();
        Assert.True(crest is { Asset: null, CurrentLoad: null, IsValid: true });
    }

    [Fact]
    public void A_failed_load_completes_too_and_a_later_try_succeeds()
    {
        var crest = new AssetReference<Crest>("Test/lion");
        int failures = 0;
        Assets.SimulatedError = _ => failures < 2 ? new IOException() : null;
        for (int i = 0; i < 3; i++)
        {
            crest.Load().Completed += load => failures += ((AssetLoad<Crest>)load).Succeeded ? 0 : 1;
            World.RunFrame(.016f);
        }
        Assert.Equal((2, true), (failures, crest.Asset != null));
    }

    [Fact]
    public void Missing_assets_and_assets_of_another_type_are_null()
    {
        Assert.False(new AssetReference<Crest>("Elsewhere/lion").IsValid);
        Assert.Null(Assets.Get<Crest>("Elsewhere/lion"));
        Assert.Null(Assets.Get<Crest>("Test/?"));
        Assert.Null(Assets.Get<Template>("Test/lion"));
        Assert.NotNull(Assets.Get<Crest>("Test/lion"));
    }

    /// <summary>An asset outlives many matches, so it must not keep references to objects that have waited for it.</summary>
    [Fact]
    public void Objects_that_waited_for_an_asset_can_be_garbage_collected()
    {
        var crest = new AssetReference<Crest>("Test/lion");
        var waiting = Ask(crest);
        World.RunFrame(.01f);
        Assert.NotNull(crest.Asset);
        GC.Collect();
        Assert.False(waiting.IsAlive);

        [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
        static WeakReference Ask(AssetReference<Crest> crest)
        {
            var match = new object();
            crest.Load().Completed += _ => GC.KeepAlive(match);
            return new(match);
        }
    }
}
