using Engine.Interface;

namespace Strikora.Foundation;

public static class LocalizationExtensions
{
    /// <summary>
    /// Makes a label or button show the text of a key in the current language, for as long as the object exists:
    /// <c>window.Localize(title, "menu_shop")</c>.
    /// </summary>
    public static T Localize<T>(this SceneObject owner, T label, string key)
        where T : IShowsText
    {
        owner.Add(new LocalizedUIText { text = label, localizationKey = key });
        return label;
    }

    /// <summary>Passes the text of a key to a callback, now and after every change of language.</summary>
    public static void Localize(this SceneObject owner, string key, Action<string> show) =>
        owner.Add(new LocalizedTextCallback { show = show, key = key });
}
