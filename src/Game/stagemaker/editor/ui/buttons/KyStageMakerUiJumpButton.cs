/*
 * The start routine wires the click, hides the button and then looks once per frame for the hero,
 * showing the button as soon as there is one.
 */
using System.Collections;

namespace Vandrix;

/// <summary>Lets the builder jump, for a thumb that does not steer. It appears with the builder.</summary>
public sealed class KyStageMakerUiJumpButton : Singleton<KyStageMakerUiJumpButton>
{
    private const float DebugLeft = -725, DebugRight = -5;

    [TemplateField(Required = true)] public Button m_btnJump = null!;
    private bool m_isDebugPosLeft;

    public void DebugChangeSide()
    {
        // The first call moves the button to -725, the second back to -5, both from the lower
        // right corner.
        m_isDebugPosLeft = !m_isDebugPosLeft;
        ((RectTransform)Transform).HangAtLowerRight(m_isDebugPosLeft ? DebugLeft : DebugRight);
    }

    protected override IEnumerator StartRoutineStep()
    {
        m_btnJump.Click.AsObservable().Subscribe(static _ => StageMakerBuilder.Jump()).BindTo(this);
        m_btnJump.SceneObject.SetActive(false);
        while (!StageMakerBuilder.IsThere) yield return null;
        m_btnJump.SceneObject.SetActive(true);
    }
}
