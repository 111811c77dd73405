using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Content;

/// <summary>The keyboard for a gamepad: the line being written, four rows of letters and a row of commands.</summary>
static class OnScreenKeyboardLayout
{
    const float KeyPitch = 108;
    const float RowPitch = 92;
    const float KeyHeight = 80;
    const float KeysTop = 160;
    const float CommandsTop = KeysTop + OnScreenKeyboard.Rows * RowPitch + 16;

    /// <param name="screen">Object that owns the keyboard: the keyboard is destroyed together with this object.</param>
    public static OnScreenKeyboard Build(SceneObject screen)
    {
        var owner = new SceneObject("Keyboard", screen.Transform);
        var popup = new PopupFrame(owner, CanvasOrder.Keyboard, Place.Middle(0, 40, 1300, 690));
        var panel = popup.Panel;
        var line = panel
            .Add(new Shape(Place.TopRow(Spacing.Inset, 62, 62, 92), Colours.Active, radius: 6))
            .AddLabel(Place.Fill(left: 24, right: 24), TextStyle.LargeRow.Sized(44));
        line.Paragraph.Plain = true;

        var keyboard = new OnScreenKeyboard
        {
            canvas = popup.Canvas,
            animator = popup.Animate<OnScreenKeyboard>(hidden: keyboard => keyboard.canvas.Shown = false),
            line = line,
            keys =
            [
                .. Enumerable.Range(0, OnScreenKeyboard.Columns * OnScreenKeyboard.Rows).Select(i => AddKey(panel, i)),
            ],
            letterCommands =
            [
                AddLetterCommand(Command(-4.5f, 2), "language", iconSize: 44, board => board.NextPage()),
                AddLetterCommand(Command(-3, 1), "up", iconSize: 40, board => board.Shift()),
                AddLetterCommand(Command(-1, 3), "space", iconSize: 64, board => board.Type(' ')),
            ],
        };
        panel.AddIconButton(Command(1.5f, 2), "erase", iconSize: 52, () => keyboard.Type('\b'));
        panel.AddButton(Command(4, 3), "label_ok", ButtonStyle.Bright(Colours.Claim), () => keyboard.Close(keep: true));
        return owner.Add(keyboard);

        Button AddLetterCommand(Place place, string icon, float iconSize, Action<OnScreenKeyboard> press) =>
            panel.AddIconButton(place, icon, iconSize, panel.ToWindow(press));
    }

    static Button AddKey(Panel panel, int index)
    {
        float x = (index % OnScreenKeyboard.Columns - OnScreenKeyboard.Columns / 2) * KeyPitch;
        float y = KeysTop + index / OnScreenKeyboard.Columns * RowPitch;
        var key = panel.Add(
            new Button(Place.Top(x, y, KeyPitch - 12, KeyHeight), "")
            {
                Role = Role.Label,
                Lean = 0,
                Padding = 8,
            }
        );
        key.Clicked += key.ToWindow((OnScreenKeyboard keyboard) => keyboard.Type(key.Text[0]));
        return key;
    }

    /// <summary>
    /// Returns the place of a key in the row of commands. Position and width are measured in letter keys.
    /// </summary>
    static Place Command(float fromMiddle, int width) =>
        Place.Top(fromMiddle * KeyPitch, CommandsTop, width * KeyPitch - 12, 92);
}
