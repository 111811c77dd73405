using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Tests.Interface;

public class TextFieldTests : ScreenTest
{
    readonly TextField field;
    int editEndCount;

    public TextFieldTests()
    {
        field = canvas.Add(new TextField(Place.TopLeft(0, 0, 400, 80), "Ana"));
        field.EditEnded += () => editEndCount++;
    }

    void TypeText(string text)
    {
        player.Type(text);
        RunFrames();
    }

    [Fact]
    public void A_tap_begins_and_enter_ends_the_writing()
    {
        Drag((50, 20), (50, 400)); // pressed on the field, but released elsewhere
        Assert.False(field.IsEditing);
        Assert.Null(Input.TextFieldRect);
        Click(190, 20);
        Assert.NotNull(Input.TextFieldRect); // input methods are active while a text is edited
        TypeText("stasía\b");
        PressKey(Key.Home);
        TypeText("Ю");
        player.PressAndRelease(Key.Right);
        RunFrames(2);
        PressKey(Key.Delete);
        Assert.Equal("Юsasí", field.Text);
        PressKey(Key.Enter);
        Assert.Equal(("Юsasí", false, 1), (field.Text, field.IsEditing, editEndCount));
        Assert.Null(Input.TextFieldRect);
    }

    [Fact]
    public void Typing_goes_on_in_the_only_field_after_a_click_beside_it()
    {
        Click(190, 20);
        TypeText("Bo");
        Click(300, 400);
        TypeText("b");
        Assert.Equal(("Bob", true), (field.Text, field.IsEditing));

        canvas.Add(new TextField(Place.TopLeft(0, 200, 400, 80), "Eva"));
        Click(300, 400);
        TypeText("x");
        Assert.Equal(("Bob", false), (field.Text, field.IsEditing));
    }

    [Fact]
    public void Escape_restores_the_old_text_and_does_nothing_else()
    {
        bool back = false;
        screen.Add(new UpdateListener { Updated = () => back |= Input.BackPressed });
        Click(190, 20);
        TypeText("bel");
        PressKey(Key.Escape);
        Assert.Equal(("Ana", false, false, 1), (field.Text, field.IsEditing, back, editEndCount));
        PressKey(Key.Escape);
        Assert.True(back);
    }

    sealed class UpdateListener : Component
    {
        public Action Updated = null!;

        protected override void OnUpdate() => Updated();
    }

    [Fact]
    public void Entry_rule_length_limit_and_font_decide_which_letters_are_accepted()
    {
        field.AllowedCharacters = CharacterSet.Letters;
        field.MaxCharacters = 6;
        Click(190, 20);
        TypeText("7-漢😀b\tcdef");
        Assert.Equal("bcdef", field.Text);
        field.ValidateInput = (text, at, letter) =>
            letter == '-' && at == text.Length ? '–' : field.KeepIfAllowed(letter);
        TypeText("\b-5");
        Assert.Equal("bcde–", field.Text);
    }

    [Fact]
    public void A_tap_elsewhere_or_hiding_the_field_ends_the_writing()
    {
        var other = Add(600, 0);
        var clicks = CountClicks(other);
        Click(190, 20);
        TypeText("b");
        Click(350, 20);
        Assert.Equal(("b", 1, 1), (field.Text, editEndCount, clicks()));
        Click(190, 20);
        field.Shown = false;
        RunFrames(2);
        Assert.Equal((false, 2), (field.IsEditing, editEndCount));
    }

    [Fact]
    public void Sliders_follow_the_finger_and_the_keys()
    {
        var slider = canvas.Add(new SliderBar(Place.TopLeft(0, 400, 444, 60), 1, 5, 3, Colours.Season) { Step = 1 });
        Drag((111, 215), (205, 300));
        Assert.Equal(5, slider.Value);
        Stage.Main.Focus.Set(slider);
        Stage.Main.Focus.Shown = true;
        PressKey(Key.Left);
        Assert.Equal((4f, slider), (slider.Value, Stage.Main.Focus.Current));
    }
}
