using Engine.Interface;

namespace Strikora.Foundation;

public static class LocalizedTexts
{
    /// <summary>The label or button shows this key's text as long as the object lives: <c>window.Localize(title, "menu_shop")</c>.</summary>
    public static T Localize<T>(this SceneObject owner, T label, string key)
        where T : IShowsText
    {
        owner.Add(new LocalizedUIText { text = label, localizationKey = key });
        return label;
    }

    /// <summary>For buttons and whatever else isn't a plain label.</summary>
    public static void Localize(this SceneObject owner, string key, Action<string> show) =>
        owner.Add(new LocalizedValue { show = show, key = key });
}
