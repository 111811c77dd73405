namespace Strikora.Tests.Engine;

public class AssetTests : IDisposable
{
    sealed class Crest(string key)
    {
        public string Key => key;
    }

    int made;

    public AssetTests()
    {
        BackgroundWork.EndsAtOnce = true;
        AssetSource<Crest>.Provide("Test/", Make);
    }

    Crest Make(string key)
    {
        if (key.EndsWith('?'))
        {
            throw new FileNotFoundException(key);
        }
        made++;
        return new(key);
    }

    public void Dispose()
    {
        BackgroundWork.EndsAtOnce = false;
        Assets.Fault = null;
    }

    [Fact]
    public void A_load_answers_a_frame_later_and_once()
    {
        var crest = new AssetReference<Crest>("Test/lion");
        int answers = 0;
        crest.Load().Completed += _ => answers++;
        crest.Load().Completed += _ => answers++;
        Assert.Equal((0, true, null), (answers, crest.Operation != null, crest.Asset));
        World.Frame(.016f);
        Assert.Equal((2, 1, "Test/lion"), (answers, made, crest.Asset!.Key));
        crest.Release();
        Assert.True(crest is { Asset: null, Operation: null, IsValid: true });
    }

    [Fact]
    public void A_failed_load_answers_too_and_the_third_try_delivers()
    {
        var crest = new AssetReference<Crest>("Test/lion");
        int failures = 0;
        Assets.Fault = _ => failures < 2 ? new IOException() : null;
        for (int i = 0; i < 3; i++)
        {
            crest.Load().Completed += load => failures += ((AssetLoad<Crest>)load).Succeeded ? 0 : 1;
            World.Frame(.016f);
        }
        Assert.Equal((2, true), (failures, crest.Asset != null));
    }

    [Fact]
    public void What_does_not_exist_or_is_of_another_kind_reads_as_none()
    {
        Assert.False(new AssetReference<Crest>("Elsewhere/lion").IsValid);
        Assert.Null(Assets.Get<Crest>("Elsewhere/lion"));
        Assert.Null(Assets.Get<Crest>("Test/?"));
        Assert.Null(Assets.Get<Template>("Test/lion"));
        Assert.NotNull(Assets.Get<Crest>("Test/lion"));
    }

    /// <summary>
    /// An asset outlives many matches, so it must not keep references to objects that have waited for it.
    /// </summary>
    [Fact]
    public void Whoever_waited_for_an_asset_can_go_afterwards()
    {
        var crest = new AssetReference<Crest>("Test/lion");
        var waiting = Ask(crest);
        World.Frame(.01f);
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
