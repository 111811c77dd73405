using Engine.Animation;
using Engine.Drawing;

namespace Strikora.Workshop;

/// <summary>Shows a figure's animation clips one after another, from two cameras.</summary>
public sealed class AnimPreviewScript : Component
{
    const int LastClipIndex = 10;
    const float TurnDegreesPerSecond = 150;

    public required SceneObject player;
    public Camera thirdPersonCamera = null!;
    public Camera firstPersonCamera = null!;

    /// <summary>The state machine's parameter that selects the clip.</summary>
    public NumberParameter animIndexParameter = null!;
    Animator? _playerAnimator;
    int _animIndex;
    bool turningLeft;
    bool turningRight;

    public int AnimIndex
    {
        get => _animIndex;
        set
        {
            _animIndex = value;
            _playerAnimator?[animIndexParameter] = value;
        }
    }

    protected override void OnStart() => _playerAnimator = player.Get<Animator>();

    public void NextAnim() => AnimIndex = _animIndex >= LastClipIndex ? 0 : _animIndex + 1;

    public void PreviousAnim() => AnimIndex = _animIndex <= 0 ? LastClipIndex : _animIndex - 1;

    public void TimeUp() => Time.Scale++;

    public void TimeDown() => Time.Scale--;

    public void ChangeToFirstPersonCamera()
    {
        firstPersonCamera.Enabled = true;
        thirdPersonCamera.Enabled = false;
    }

    public void ChangeToThirdPersonCamera()
    {
        firstPersonCamera.Enabled = false;
        thirdPersonCamera.Enabled = true;
    }

    public void TurnCharacterLeftButtonDown() => turningLeft = true;

    public void TurnCharacterLeftButtonUp() => turningLeft = false;

    public void TurnCharacterRightButtonDown() => turningRight = true;

    public void TurnCharacterRightButtonUp() => turningRight = false;

    protected override void OnUpdate()
    {
        float direction =
            turningLeft ? -1
            : turningRight ? 1
            : 0;
        if (direction != 0)
        {
            player.Transform.LocalRotation =
                Maths.Yaw(direction * TurnDegreesPerSecond * Time.Delta) * player.Transform.LocalRotation;
        }
    }
}
