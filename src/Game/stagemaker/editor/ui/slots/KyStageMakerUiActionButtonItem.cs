using static Vandrix.KyStageMakerUiActionButton;

namespace Vandrix;

/// <summary>One of the two faces of the button that puts and erases.</summary>
public sealed class KyStageMakerUiActionButtonItem : Component
{
    public ActionType m_actionType;

    /// <summary>Lies over a face that does nothing now.</summary>
    [TemplateField(Required = true)] public Image m_imgDisable = null!;

    /// <summary>From the front to the back.</summary>
    public Tweener[] m_tweenSwitch = [];

    public ActionType ActionType => m_actionType;
    public bool isEnable => !m_imgDisable.SceneObject.ActiveSelf;

    public void SetEnable(bool isEnable) => m_imgDisable.SceneObject.SetActive(!isEnable);
    public void ToFront() => KyGameUtility.PlayTweenListBegining(m_tweenSwitch, false);
    public void ToBack() => KyGameUtility.PlayTweenListBegining(m_tweenSwitch, true);

    public void Tap()
    {
        if (isEnable) StageMakerBuilder.PutStageItem();
    }
}
