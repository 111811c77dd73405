using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Tests.Interface;

public class WritingTests : ScreenTest
{
    readonly TextField field;
    int ends;

    public WritingTests()
    {
        field = canvas.Add(new TextField(Place.TopLeft(0, 0, 400, 80), "Ana"));
        field.EditEnded += () => ends++;
    }

    void Type(string text)
    {
        player.Type(text);
        Frames();
    }

    [Fact]
    public void A_tap_begins_and_enter_ends_the_writing()
    {
        Drag((50, 20), (50, 400)); // pressed, but let go elsewhere
        Assert.False(field.IsEditing);
        Assert.Null(Input.WritingPlace);
        Click(190, 20);
        Assert.NotNull(Input.WritingPlace); // input methods are active while a text is edited
        Type("stasía\b");
        Strike(Key.Home);
        Type("Ю");
        player.Strike(Key.Right);
        Frames(2);
        Strike(Key.Delete);
        Assert.Equal("Юsasí", field.Text);
        Strike(Key.Enter);
        Assert.Equal(("Юsasí", false, 1), (field.Text, field.IsEditing, ends));
        Assert.Null(Input.WritingPlace);
    }

    [Fact]
    public void Typing_goes_on_in_the_only_field_after_a_click_beside_it()
    {
        Click(190, 20);
        Type("Bo");
        Click(300, 400);
        Type("b");
        Assert.Equal(("Bob", true), (field.Text, field.IsEditing));

        canvas.Add(new TextField(Place.TopLeft(0, 200, 400, 80), "Eva"));
        Click(300, 400);
        Type("x");
        Assert.Equal(("Bob", false), (field.Text, field.IsEditing));
    }

    [Fact]
    public void Escape_brings_the_old_text_back_and_nobody_else_hears_it()
    {
        bool back = false;
        screen.Add(new Ears { Heard = () => back |= Input.BackPressed });
        Click(190, 20);
        Type("bel");
        Strike(Key.Escape);
        Assert.Equal(("Ana", false, false, 1), (field.Text, field.IsEditing, back, ends));
        Strike(Key.Escape);
        Assert.True(back);
    }

    sealed class Ears : Component
    {
        public Action Heard = null!;

        protected override void OnUpdate() => Heard();
    }

    [Fact]
    public void Rules_limits_and_the_typeface_decide_letter_by_letter()
    {
        field.Rule = EntryRule.Letters;
        field.MostLetters = 6;
        Click(190, 20);
        Type("7-漢😀b\tcdef");
        Assert.Equal("bcdef", field.Text);
        field.ValidateInput = (text, at, letter) => letter == '-' && at == text.Length ? '–' : field.Allowed(letter);
        Type("\b-5");
        Assert.Equal("bcde–", field.Text);
    }

    [Fact]
    public void A_tap_elsewhere_or_hiding_the_field_ends_the_writing()
    {
        var other = Add(600, 0);
        var clicks = Clicks(other);
        Click(190, 20);
        Type("b");
        Click(350, 20);
        Assert.Equal(("b", 1, 1), (field.Text, ends, clicks()));
        Click(190, 20);
        field.Shown = false;
        Frames(2);
        Assert.Equal((false, 2), (field.IsEditing, ends));
    }

    [Fact]
    public void Sliders_follow_the_finger_and_the_keys()
    {
        var slider = canvas.Add(new SliderBar(Place.TopLeft(0, 400, 444, 60), 1, 5, 3, Colours.Season) { Step = 1 });
        Drag((111, 215), (205, 300));
        Assert.Equal(5, slider.Value);
        Stage.Main.Focus.Set(slider);
        Stage.Main.Focus.Shown = true;
        Strike(Key.Left);
        Assert.Equal((4f, slider), (slider.Value, Stage.Main.Focus.On));
    }
}
