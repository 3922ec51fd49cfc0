/*
 * Lets a flick swap the front picture for the next or previous one and tells the owner when the
 * swap is complete. Setup hands over the pictures and callbacks and wires them to the flick
 * helper. A flick first shows the coming picture at the back, Change then starts its tween, and
 * EndChange moves it to the front when the tween finishes or CancelDrag cuts it short.
 * m_changeState says which way a change is going and is None at rest.
 */
namespace Vandrix;

/// <summary>A picture that a flick up or down replaces by another one.</summary>
public sealed class KyStageMakerUiUpDownFlickButton : Component
{
    private const string FlickSound = "se_stagemaker_flick00";

    [TemplateField(Required = true)] public KyGuiUpDownFlickHelper m_flickHelper = null!;

    /// <summary>Brings the next picture in. A change is over when it ends.</summary>
    [TemplateField(Required = true)] public AlphaTween m_backTweener = null!;
    [TemplateField(Required = true)] public Image m_imgFront = null!, m_imgBack = null!;

    private Sprite? m_nextSprite, m_prevSprite;
    private bool m_canChange;
    private Action? m_onChangeNextComplete, m_onChangePrevComplete;
    private changeState m_changeState;

    private enum changeState { None, Next, Prev }

    public KyGuiUpDownFlickHelper FlickHelper => m_flickHelper;

    /// <summary>The next picture is on its way in.</summary>
    public bool IsChanging => m_changeState != changeState.None;

    public void Setup(
        Sprite? currentSprite,
        Sprite? nextSprite,
        Sprite? prevSprite,
        Action onSelect,
        bool canChange,
        Action onChangeNextComplete,
        Action onChangePrevComplete)
    {
        m_imgFront.Show(currentSprite);
        m_nextSprite = nextSprite;
        m_prevSprite = prevSprite;
        m_canChange = canChange;
        m_onChangeNextComplete = onChangeNextComplete;
        m_onChangePrevComplete = onChangePrevComplete;
        // Drops a change under way without calling its completion callback, so an owner should
        // check IsChanging before it calls Setup.
        m_changeState = changeState.None;
        HideBack();
        m_flickHelper.OnSelectExec = onSelect;
        // The picture is read from the field when the flick starts, not when this is wired.
        m_flickHelper.OnUpFlickStart = () => m_imgBack.Show(m_nextSprite);
        m_flickHelper.OnDownFlickStart = () => m_imgBack.Show(m_prevSprite);
        m_flickHelper.OnUpExec = () => Change(changeState.Next);
        m_flickHelper.OnDownExec = () => Change(changeState.Prev);
    }

    /// <summary>A change that has begun is made at once.</summary>
    public void CancelDrag()
    {
        // The drag is cancelled before the change is completed. With no change under way,
        // EndChange does nothing.
        m_flickHelper.CancelDrag();
        EndChange();
    }

    /// <summary>
    /// An image without a sprite stays off even when asked to be visible.
    /// </summary>
    public void SetVisible(bool isVisible) => m_imgFront.Enabled = isVisible && m_imgFront.Sprite != null;
    public void SetEnableButton(bool isEnable) => m_flickHelper.Enabled = isEnable;

    protected override void StartStep() => m_backTweener.Finished.AsObservable().Subscribe(_ => EndChange()).BindTo(this);

    /// <summary>
    /// Gives false and touches nothing if changes are not allowed; otherwise it starts the change
    /// and gives true. The new picture counts as taken only in EndChange.
    /// </summary>
    private bool Change(changeState way)
    {
        if (!m_canChange) return false;
        // Blocks another flick until ResetParameters enables the button again.
        SetEnableButton(false);
        m_changeState = way;
        m_backTweener.PlayFromStart();
        KyAudioManager.PlaySe(FlickSound, 0, 0, false, false);
        return true;
    }

    /// <summary>
    /// Reached both from the end of the tween and from CancelDrag. The state goes back to None on
    /// the first call, so a second one cannot report the same change twice.
    /// </summary>
    private void EndChange()
    {
        switch (m_changeState)
        {
            case changeState.Next:
                m_flickHelper.OnEndUpAction();
                Take(m_nextSprite, m_onChangeNextComplete);
                break;
            case changeState.Prev:
                m_flickHelper.OnEndDownAction();
                Take(m_prevSprite, m_onChangePrevComplete);
                break;
        }
    }

    private void Take(Sprite? sprite, Action? onComplete)
    {
        m_imgFront.Show(sprite);
        // Must come before the callback: the callback can lead the owner to call Setup again, and
        // an owner that checks IsChanging would skip that while the state is still set.
        ResetParameters();
        onComplete?.Invoke();
    }

    /// <summary>
    /// Undoes what the flick did to the card's position, scale and alpha, so that the new front
    /// picture stands where the old one began.
    /// </summary>
    private void ResetParameters()
    {
        KyBattleGuiDeckCardImage card = m_flickHelper.FlickTarget;
        card.StopAllTweener();
        card.Transform.LocalPosition = Vector3.Zero;
        card.Transform.LocalScale = Vector3.One;
        card.GetComponent<CanvasGroup>()!.Alpha = 1;
        m_changeState = changeState.None;
        HideBack();
        SetEnableButton(true);
    }

    private void HideBack()
    {
        // The tween is switched off along with clearing the alpha, so that it does not go on
        // fading the back picture in.
        m_backTweener.Enabled = false;
        m_imgBack.Color = m_imgBack.Color with { A = 0 };
    }
}
