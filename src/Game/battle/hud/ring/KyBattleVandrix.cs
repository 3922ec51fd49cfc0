/*
 * Keeps the icons, the chosen one and the mode in which they are shown. SetupStageIcon comes
 * before AddHeroIcon, as it sets the group by which friends are told; without a position pivot
 * nothing is laid out. Clicks and SetTarget meet in OnClickIcon, which moves the cursor and tells
 * the callback. FrameStep handles the zoom button and, while the computer steers, repeats the
 * choice to the callback and lays out the ring; AfterFrameStep lays out the icons for the view
 * from above.
 */
using battle;

namespace Vandrix;

/// <summary>The target ring: lands and heroes as icons in the directions in which they lie, one of them chosen.</summary>
public sealed partial class KyBattleVandrix : Component, IBattleVandrixIconCallback
{
    private const float OverheadPressSeconds = 0.5f;

    public SceneObject m_templateIconPlayer = null!, m_templateIconLand = null!, m_templateIconRelay = null!, m_templateIconCursor = null!;
    public RectTransform m_transIconRoot = null!;
    public Button m_buttonCancel = null!;
    public Image[] m_imageLines = [];
    public Tweener[] m_hideLineTweeners = [];

    /// <summary>None where the stick gives the hints.</summary>
    public KyBattleVandrixOperation? m_operationWindow;
    public float m_interVandrixIcon = 8, m_interOverheadIcon = 8;

    private readonly List<KyBattleVandrixIcon> m_iconList = [];
    private KyBattleVandrixIcon? m_iconCursor, m_iconSelected;
    private Transform? m_transRotationPivot, m_transPositionPivot;
    private int m_circleGroupId, m_localPlayerGroupId;
    private Action<KyBattleVandrixIcon?, bool>? m_IconClickCallback;
    private bool m_isPressZoom, m_isLongPressZoom, m_isActiveTargetAI;
    private float m_pressZoomTimer;
    private Mode m_mode;

    /// <summary>
    /// Vandrix, as the first value, is the mode until SetMode is called.
    /// </summary>
    public enum Mode { Vandrix, Overhead }

    /// <summary>Dashes are the stick's business, unless the computer steers.</summary>
    public bool IsDashInput() => m_isActiveTargetAI && KyBattlePlayerManager.IsBattlePlayerOwnerDash();

    /// <summary>
    /// It gets the chosen icon, or null for none, and whether the hero dashes. It is called on a
    /// click and, while the computer steers, again in each frame.
    /// </summary>
    public void SetIconClickCallback(Action<KyBattleVandrixIcon?, bool>? aCallback) => m_IconClickCallback = aCallback;

    /// <summary>The ring is laid out only while the computer steers.</summary>
    public void SetIsActiveTargetAI(bool aIsActive) => m_isActiveTargetAI = aIsActive;

    /// <summary>Its middle, and the camera by which it turns.</summary>
    public void SetPivotTransform(Transform? aPositionPivot, Transform? aRotationPivot)
    {
        m_transPositionPivot = aPositionPivot;
        m_transRotationPivot = aRotationPivot;
    }

    /// <summary>
    /// To be called once for a stage: a second call would add the land and relay icons again. A
    /// missing list counts as empty.
    /// </summary>
    public void SetupStageIcon(KyStageManager aStageManager, int aGroupId)
    {
        m_buttonCancel.Interactable = true;
        m_circleGroupId = m_localPlayerGroupId = aGroupId;
        m_iconCursor = CreateIconCursor(m_transIconRoot);
        m_iconCursor.SetInfoCursor(aGroupId);
        m_iconCursor.SceneObject.SetActive(false);
        foreach (Image line in m_imageLines) line.Dye(KyBattleUtility.GetTeamColor(aGroupId));
        foreach (KyStageLand land in aStageManager.GetLandPointList() ?? []) List(CreateIconLand(m_transIconRoot)).SetInfoLand(land, this);
        foreach (KyStageRelayPoint point in aStageManager.GetRelayPointList() ?? [])
            List(CreateIconRelay(m_transIconRoot)).SetInfoRelay(point, this);
    }

    public void AddHeroIcon(structure.Player aPlayer, KyBattleHeroControl aTarget)
    {
        KyBattleVandrixIcon icon = List(CreateIconPlayer(m_transIconRoot));
        icon.SetInfoHero(aPlayer, aTarget.Hero, this);
        icon.IsHideTarget = KyBattleController.IsManualPlayer(aTarget);
        // Needs the group from SetupStageIcon, so a hero added earlier could be taken for the
        // wrong side.
        if (aTarget.Hero.GroupId == m_circleGroupId) icon.DisableTouch();
    }

    public void RemoveHeroIcon(int aUserId) => Remove(GetIcon(TARGET_TYPE.PLAYER, aUserId));

    public void RemoveAllHeroIcon()
    {
        // From the end, because Remove shortens the list under the loop.
        for (int i = m_iconList.Count - 1; i >= 0; i--)
            if (m_iconList[i].Type == TARGET_TYPE.PLAYER) Remove(m_iconList[i]);
    }

    public KyBattleVandrixIcon? GetIcon(TARGET_TYPE aType, int aTargetId) =>
        m_iconList.Find(icon => icon.Type == aType && icon.TargetId == aTargetId);

    public KyBattleVandrixIcon CreateIconCursor(Transform aParent) => CreateIcon(aParent, m_templateIconCursor);
    public KyBattleVandrixIcon CreateIconLand(Transform aParent) => CreateIcon(aParent, m_templateIconLand);
    public KyBattleVandrixIcon CreateIconRelay(Transform aParent) => CreateIcon(aParent, m_templateIconRelay);
    public KyBattleVandrixIcon CreateIconPlayer(Transform aParent) => CreateIcon(aParent, m_templateIconPlayer);

    /// <summary>
    /// A target without an icon changes nothing, and the former choice stays. In the other cases
    /// this is the same as a click, callback included.
    /// </summary>
    public void SetTarget(KyBattleObject? aTarget)
    {
        if (aTarget == null) OnClickIcon(null);
        foreach (KyBattleVandrixIcon icon in m_iconList)
        {
            if (aTarget == null || icon.Target != aTarget) continue;
            OnClickIcon(icon);
            return;
        }
    }

    public void OnClickCancel() => OnClickIcon(null);

    public void OnClickIcon(KyBattleVandrixIcon? aIcon)
    {
        // In the overhead mode a click with null is refused too, so cancelling does nothing there.
        // Friendly heroes can be chosen only while the computer steers.
        if (m_mode == Mode.Overhead || (aIcon != null && IsFriendlyHero(aIcon) && !m_isActiveTargetAI)) return;
        Select(aIcon);
        m_IconClickCallback?.Invoke(aIcon, false);
    }

    public void SetVandrixMode() => SetMode(Mode.Vandrix);
    public void SetOverheadMode() => SetMode(Mode.Overhead);
    public void HideLine() => ShowLine(false);

    public void ShowLine(bool aIsShow)
    {
        foreach (Tweener tween in m_hideLineTweeners) tween.Play(!aIsShow);
    }

    public void OnPressZoom() => m_isPressZoom = true;

    public void OnReleaseZoom()
    {
        m_isPressZoom = false;
        m_pressZoomTimer = 0;
    }

    protected override void CreationStep() => m_buttonCancel.Interactable = false;

    protected override void FrameStep()
    {
        float dt = KyTimer.GetTimer(TIMER.SYSTEM).deltaTime;
        if (m_operationWindow != null) m_operationWindow.ShowHint(!IsDashInput() && m_iconSelected != null);
        // Stands before the return, so that the button also works while the player steers.
        UpdateZoomButton(dt);
        if (!m_isActiveTargetAI) return;
        ReportSelection();
        if (m_transPositionPivot != null && m_mode == Mode.Vandrix) UpdateVandrixIcon(dt);
    }

    protected override void AfterFrameStep()
    {
        // Unlike the ring, this runs on game time and whether or not the computer steers.
        if (m_transPositionPivot != null && m_mode == Mode.Overhead) UpdateOverheadIcon(KyTimer.GetTimer(TIMER.GAME).deltaTime);
    }

    /// <summary>A finger that still holds the button is not heard of again.</summary>
    protected override void DisablingStep()
    {
        OnReleaseZoom();
        // The release has set the timer to zero, so a step of no time is enough to see a long
        // press as over and give the camera back at once, without waiting for FrameStep.
        UpdateZoomButton(0);
    }

    private bool IsFriendlyHero(KyBattleVandrixIcon icon) => icon.Type == TARGET_TYPE.PLAYER && icon.GroupId == m_circleGroupId;

    private KyBattleVandrixIcon CreateIcon(Transform parent, SceneObject template)
    {
        KyBattleVandrixIcon icon = Copy(template, parent).GetComponent<KyBattleVandrixIcon>()!;
        icon.SceneObject.SetActive(true);
        icon.MoveUnder(parent);
        // Both speeds are copied here, so a later change of the two fields reaches only new icons.
        icon.InterPosVandrix = m_interVandrixIcon;
        icon.InterPosOverhead = m_interOverheadIcon;
        return icon;
    }

    private KyBattleVandrixIcon List(KyBattleVandrixIcon icon)
    {
        m_iconList.Add(icon);
        return icon;
    }

    private void Remove(KyBattleVandrixIcon? icon)
    {
        if (icon == null) return;
        // The cursor must be back under the icon root before the icon's object is destroyed.
        // Select is called directly because OnClickIcon would refuse in the overhead mode; the
        // callback is not told here.
        if (icon == m_iconSelected) Select(null);
        m_iconList.Remove(icon);
        m_sortedList.Remove(icon);
        Destroy(icon.SceneObject);
    }

    private void Select(KyBattleVandrixIcon? icon)
    {
        m_iconSelected = icon;
        if (m_iconCursor == null) return;
        m_iconCursor.SceneObject.SetActive(icon != null);
        if (icon != null) m_iconCursor.SetSelectedIcon(icon);
        else m_iconCursor.MoveUnder(m_transIconRoot);
    }

    private void SetMode(Mode mode)
    {
        m_mode = mode;
        // The overhead mode does not renew m_sortedList. Starting the count anew makes the ring
        // rebuild it on its first layout.
        m_iconSortFrameCounter = 0;
        ShowLine(mode == Mode.Vandrix);
    }

    /// <summary>While it is held long, the player sees the stage from above.</summary>
    private void UpdateZoomButton(float dt)
    {
        if (m_isPressZoom) m_pressZoomTimer += dt;
        bool isLong = m_pressZoomTimer > OverheadPressSeconds;
        // The controller hears only of changes: once when the press passes half a second, once
        // when it ends. A shorter press reports nothing.
        if (isLong == m_isLongPressZoom) return;
        m_isLongPressZoom = isLong;
        if (isLong) KyBattleController.OnPressOverheadCameraButton();
        else KyBattleController.OnReleaseOverheadCameraButton();
    }

    private void ReportSelection()
    {
        if (m_IconClickCallback is null) return;
        // OnClickIcon tells the callback itself when it drops a lost choice, hence the else.
        if (m_iconSelected != null && (!KyBattleController.IsGameRunning || IsLost(m_iconSelected))) OnClickIcon(null);
        else m_IconClickCallback(m_iconSelected, IsDashInput());
    }

    private bool IsLost(KyBattleVandrixIcon icon)
    {
        if (icon.Target == null) return true;
        // A land or relay point is lost only if it is another group's and PreHp is not zero: PreHp
        // 300 with Hp 0 drops the choice, PreHp 0 with Hp 0 keeps it. A hero at zero is always
        // lost.
        bool wasStandingEnemy = icon.GroupId != m_localPlayerGroupId && icon.PreHp != 0;
        return icon.Target.Hp <= 0 && (icon.Type == TARGET_TYPE.PLAYER || wasStandingEnemy);
    }
}
