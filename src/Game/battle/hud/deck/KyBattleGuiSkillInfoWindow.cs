/*
 * Fills one shared window with a name, a text and a colour, and moves it in and out with a list of
 * tweens. The static Open and Close work on the singleton and do nothing to a window that does not
 * exist. Move sets the state and starts the tweens, and their end callback OnMoved turns Opening
 * into Open, or Closing into Close with the object switched off.
 */
namespace Vandrix;

/// <summary>Tells what the card or special does that the player is aiming.</summary>
public sealed class KyBattleGuiSkillInfoWindow : Singleton<KyBattleGuiSkillInfoWindow>
{
    private const float WindowAlpha = 230 / 255f;

    public TextLabel m_txtSkillName = null!, m_txtSkillInfo = null!;
    public SceneObject m_goTwTarget = null!;
    public AlphaTween m_twInitialAlpha = null!;
    public PositionTween m_twInitialPosition = null!;
    public Tweener[] m_twListOpenClose = [];
    public Image m_imgWindow = null!;

    /// <summary>The window's colour where no attribute gives it one.</summary>
    public Color m_plainColor = Color.Black;
    private EWidgetState m_windowState;

    /// <summary>
    /// The "or" belongs to the pattern, so IsValid guards both states.
    /// </summary>
    public static bool IsOpen() => IsValid && Instance.m_windowState is EWidgetState.Opening or EWidgetState.Open;

    public static bool Open(KyMasterDataCardSkillRecord? aRecord, EAttributeType aAttribute) => Open(aRecord, true, aAttribute);

    public static bool Open(KyMasterDataCardSkillRecord? aRecord, bool aIsOpenForce, EAttributeType aAttribute)
    {
        if (aRecord is not null) return Open(aRecord.Name(), aRecord.Info(), aIsOpenForce, aAttribute);
        // Without a record the texts are emptied, but the window keeps its state and does not
        // close.
        if (IsValid) Instance.SetTexts("", "");
        return false;
    }

    /// <param name="aIsOpenForce">it makes its entrance also when it is open</param>
    public static bool Open(string aTitle, string aDetail, bool aIsOpenForce, EAttributeType aAttribute)
    {
        if (!IsValid) return false;
        Instance.SetTexts(aTitle, aDetail);
        bool hasColor = aAttribute is EAttributeType.Fire or EAttributeType.Water or EAttributeType.Tree;
        Instance.m_imgWindow.Color =
            (hasColor ? KyColorDefine.GetColorAttribute(aAttribute) : Instance.m_plainColor) with { A = WindowAlpha };
        // Without force, a window that is open or opening only takes the new text and colour. One
        // that is closing does not count as open, so it turns round and opens again.
        if (aIsOpenForce || !IsOpen()) Instance.Move(EWidgetState.Opening);
        return true;
    }

    public static bool Close()
    {
        if (IsOpen()) Instance.Move(EWidgetState.Closing);
        // The result tells that the window exists, not that it was open.
        return IsValid;
    }

    protected override void CreationStep()
    {
        if (!CheckInstance()) return;
        SetTexts("", "");
        KyGameUtility.SetIsEnableTweenList(m_twListOpenClose, false);
        // Without this callback the state would stay at Opening or Closing, and a closed window
        // would never be switched off.
        KyGameUtility.RegistTweenListEndCallback(m_twListOpenClose, OnMoved);
        m_twInitialAlpha.Value = 0;
        m_twInitialPosition.SetCurrentValueToStart();
        m_goTwTarget.SetActive(false);
    }

    private void SetTexts(string title, string detail)
    {
        m_txtSkillName.Text = title;
        m_txtSkillName.SceneObject.SetActive(title.Length > 0);
        m_txtSkillInfo.Text = detail;
    }

    private void Move(EWidgetState state)
    {
        m_windowState = state;
        m_goTwTarget.SetActive(true);
        KyGameUtility.PlayTweenListBegining(m_twListOpenClose, state == EWidgetState.Opening);
    }

    private void OnMoved()
    {
        if (m_windowState == EWidgetState.Opening) m_windowState = EWidgetState.Open;
        // Further callbacks after the state has settled at Open or Close end here and change
        // nothing.
        if (m_windowState != EWidgetState.Closing) return;
        m_goTwTarget.SetActive(false);
        KyGameUtility.SetIsEnableTweenList(m_twListOpenClose, false);
        m_windowState = EWidgetState.Close;
    }
}
