using Engine.Interface;

namespace Strikora.Menu;

/// <summary>A window in a scene of its own, which is loaded over the menu when it is needed.</summary>
sealed class OverlayScene<T>(int sceneNumber)
    where T : GameWindow
{
    T? window;
    Operation? unloadOperation;

    /// <summary>The window, which registers itself here when its scene starts; null while the scene isn't loaded.</summary>
    public T? Window
    {
        get => window.IfAlive();
        set => window = value;
    }

    public bool IsLoading { get; private set; }

    /// <summary>Whether the window is loaded or loading.</summary>
    public bool IsUp => IsLoading || Window != null;

    /// <summary>Loads the scene. Afterwards <see cref="Window"/> is set, unless loading has failed.</summary>
    public IEnumerator<Wait> Load()
    {
        if (Window != null)
        {
            yield break;
        }
        Stage.Main.IsLoadingScreen = IsLoading = true;
        try
        {
            while (unloadOperation is { IsDone: false })
            {
                yield return Wait.NextFrame;
            }
            var load = BeginLoad();
            yield return Wait.While(() => load is { HasEnded: false });
        }
        finally
        {
            Stage.Main.IsLoadingScreen = IsLoading = false;
        }
        if (Window == null)
        {
            Log.Error($"{typeof(T).Name} could not be loaded; the menu goes on without it.");
        }
    }

    public void Unload()
    {
        if (Window is { } shown)
        {
            shown.Hide();
            window = null;
            unloadOperation = Scenes.Unload(sceneNumber);
        }
    }

    SceneLoad? BeginLoad()
    {
        try
        {
            return Scenes.LoadAdditive(sceneNumber);
        }
        catch (Exception fault)
        {
            Log.Error(fault.Message);
            return null;
        }
    }
}
