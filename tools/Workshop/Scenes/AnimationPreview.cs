/*
 * Builds a small viewer around one animated footballer. The scene turns a list of clip names into
 * a state machine in which a single number selects the clip, then attaches the visible body to the
 * animated object. An AnimPreviewScript receives that number, the player and two cameras, and the
 * on-screen buttons call its methods. The cameras and the script therefore have to exist before
 * the buttons are added.
 */
using Engine.Animation;
using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Workshop;

/// <summary>Plays the footballer's animation clips at any speed, and shows the frame rate and memory use.</summary>
static class AnimationPreview
{
    /// <summary>
    /// The position in this list is the value of AnimIndex that selects the clip, so 0 is idle and
    /// 10 is KickRightFoot. A name has to match a clip of FootballerModel.Clips, and it also
    /// becomes the name of the state.
    /// </summary>
    static readonly string[] clips =
    [
        "idle",
        "walk",
        "jog",
        "run",
        "sprint",
        "guard",
        "stretch_1",
        "sad_2",
        "cheer",
        "trophy",
        "KickRightFoot",
    ];

    [DevelopmentScene("animations")]
    static void Build(Scene scene)
    {
        var parameters = new ParameterSet();
        var index = parameters.AddNumber("AnimIndex");
        var machine = new AnimationStateMachine(FootballerModel.Clips.Skeleton, parameters);
        var layer = machine.AddLayer("all");
        for (int i = 0; i < clips.Length; i++)
        {
            layer.AddState(clips[i], FootballerModel.Clips[clips[i]]);
        }
        // Links each state directly to the others, 11 x 10 = 110 transitions, so that any clip can
        // follow any other without passing through a third.
        for (int i = 0; i < clips.Length; i++)
        {
            for (int k = 0; k < clips.Length; k++)
            {
                // The condition for k stays true while clip k is selected, so a transition from a
                // state to itself would have its condition met all the time.
                if (k != i)
                {
                    layer.AddTransition(clips[i], clips[k], .2f, index.Is(k));
                }
            }
        }

        var player = new SceneObject("Player");
        var figure = player.Add(new Animator { Machine = machine });
        var body = new SceneObject("figure", player.Transform);
        // The negative X mirrors the body, and the factor scales it from metres to the units of
        // the pitch.
        body.Transform.LocalScale = new Vector3(-1, 1, 1) * PitchDimensions.UnitsPerMetre;
        var outfit = Outfit.Paint("Kits/17_home", "Skins/fair_2", 10);
        body.Add<FootballerRenderer>(r =>
        {
            r.Figure = figure;
            r.Material = FootballerRenderer.CreateShirtMaterial();
            r.SkinTexture = outfit.SkinTexture;
            r.Appearance = outfit.Appearance;
            r.Material.MainTexture = outfit.Kit;
            r.Material.SetTexture("_Detail", outfit.PrintTexture);
        });

        var preview = new SceneObject("Preview").Add(
            new AnimPreviewScript
            {
                player = player,
                animIndexParameter = index,
                thirdPersonCamera = AddCamera("Third person", new(0, 4, -14), isEnabled: true),
                firstPersonCamera = AddCamera("First person", new(0, 5, -1.5f), isEnabled: false),
            }
        );
        AddButtons(preview);
    }

    static Camera AddCamera(string name, Vector3 position, bool isEnabled)
    {
        var eye = new SceneObject(name);
        eye.Transform.Position = position;
        // The flag also decides the aim: the camera that starts enabled looks at a point 2.7 above
        // the origin, and the other keeps the identity rotation.
        eye.Transform.Rotation = isEnabled ? Maths.Look(new Vector3(0, 2.7f, 0) - position) : Quaternion.Identity;
        return eye.Add(new Camera { Enabled = isEnabled, Background = Colours.DarkBlue });
    }

    static void AddButtons(AnimPreviewScript preview)
    {
        var holder = new SceneObject("Buttons");
        var canvas = holder.AddCanvas(new Canvas());
        int row = 0;
        // The shared row counter stacks the buttons in the order of the calls. The tops are 88
        // apart and a button is 72 high, which leaves 16 between them: 140, 228, 316 and so on.
        Button Add(string text, Action? press = null)
        {
            var button = canvas.Add(new Button(Place.TopLeft(40, 140 + row++ * 88, 300, 72), text, null, 30));
            if (press != null)
            {
                button.Clicked += press;
            }
            return button;
        }
        Add("Next", preview.NextAnim);
        Add("Previous", preview.PreviousAnim);
        Add("Faster", preview.TimeUp);
        Add("Slower", preview.TimeDown);
        Add("Close", preview.ChangeToFirstPersonCamera);
        Add("Far", preview.ChangeToThirdPersonCamera);
        // Turning lasts as long as the button is held, so these two use the press and release
        // events instead of a click.
        var left = Add("Turn left").PointerEvents;
        var right = Add("Turn right").PointerEvents;
        left.Pressed += preview.TurnCharacterLeftButtonDown;
        left.Released += preview.TurnCharacterLeftButtonUp;
        right.Pressed += preview.TurnCharacterRightButtonDown;
        right.Released += preview.TurnCharacterRightButtonUp;

        Label Line(float y) => canvas.Add(new Label(Place.TopRight(40, y, 700, 36), TextRole.Label, 28, "", 1));
        holder.Add(new FPS { fpsText = Line(30) });
        holder.Add(
            new DebugMemory
            {
                heapSize = Line(70),
                usedSize = Line(110),
                totalAllocated = Line(150),
                totalReserved = Line(190),
            }
        );
    }
}
