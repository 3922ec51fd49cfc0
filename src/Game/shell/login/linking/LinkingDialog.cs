/*
 * Opens and closes a dialog by a tween and keeps its stage in WidgetState. Show fills the texts
 * and calls Enter, which sets Opening; OnMoved turns that into Open when the play ends.
 * LeaveSlowly plays the tween backwards and OnMoved then sets Close, while Leave hides the target
 * at once. Subclasses keep their callbacks in fields and hand them to Answer.
 */
using Main.Common;

namespace Vandrix;

/// <summary>A dialog about linked accounts: one object of the scene, which each opening fills anew.</summary>
public abstract class LinkingDialog<T> : Singleton<T>, IHasWays where T : LinkingDialog<T>
{
    public Button m_btnOk = null!;
    public TextLabel m_txtTitle = null!, m_txtDetail = null!, m_txtOk = null!;

    /// <summary>The way in.</summary>
    public KyUguiTweenGroup m_twgrpOpenClose = new();

    /// <summary>What is shown only while the dialog is.</summary>
    public KyTweenTarget m_twTarget = new();

    UiEvent IHasWays.WayIn { get; } = new();
    UiEvent IHasWays.WayOut { get; } = new();

    private protected EWidgetState WidgetState { get; private set; }
    /// <summary>
    /// False from the first moment of leaving, though the dialog may still be moving.
    /// </summary>
    private protected bool IsShown => WidgetState is EWidgetState.Opening or EWidgetState.Open;

    protected override void CreationStep()
    {
        if (!CheckInstance()) return;
        m_twgrpOpenClose.Initialize();
        m_twTarget.Initialize(aIsDisableTarget: true);
        // One callback serves both directions; OnMoved tells them apart by WidgetState.
        m_twgrpOpenClose.RegistTweenListEndCallback(OnMoved);
    }

    private protected static string Text(SystemTextMaster.SystemTextId id) => SystemTextMaster.GetText(id);

    private protected void Show(string title, string detail)
    {
        (m_txtTitle.Text, m_txtDetail.Text) = (title, detail);
        Enter();
    }

    private protected void Enter()
    {
        // A dialog that is refilled while shown raises no second WayIn. The test has to come
        // before WidgetState changes.
        if (!IsShown) ((IHasWays)this).WayIn.Raise();
        WidgetState = EWidgetState.Opening;
        m_twTarget.SetIsTargetActive(true);
        m_twgrpOpenClose.Play(aIsForward: true);
    }

    /// <summary>At once: whoever waits for the dialog can open it again.</summary>
    private protected void Leave()
    {
        if (IsShown) ((IHasWays)this).WayOut.Raise();
        // No play follows, so the state stays Closing unless an earlier play still ends; IsShown
        // is false either way.
        WidgetState = EWidgetState.Closing;
        m_twTarget.SetIsTargetActive(false);
    }

    private protected void LeaveSlowly()
    {
        WidgetState = EWidgetState.Closing;
        ((IHasWays)this).WayOut.Raise();
        // The target stays active so that the play can be seen; OnMoved switches it off at the
        // end.
        m_twgrpOpenClose.Play(aIsForward: false);
    }

    /// <summary>Calls once, with the place free for the next callback.</summary>
    private protected static void Answer(ref Action? callback)
    {
        (Action? pending, callback) = (callback, null);
        pending?.Invoke();
    }

    private protected static void Answer<TAnswer>(ref Action<TAnswer>? callback, TAnswer answer)
    {
        (Action<TAnswer>? pending, callback) = (callback, null);
        pending?.Invoke(answer);
    }

    private void OnMoved()
    {
        if (WidgetState == EWidgetState.Opening) WidgetState = EWidgetState.Open;
        else if (WidgetState == EWidgetState.Closing)
        {
            m_twTarget.SetIsTargetActive(false);
            WidgetState = EWidgetState.Close;
        }
    }
}
