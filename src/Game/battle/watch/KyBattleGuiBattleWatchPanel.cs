/*
 * Slides the player cards in and out, fits the panel to the team size, and finds a card by team
 * and place. CreationStep fetches the tween and binds the handlers, so Toggle and the sizing
 * depend on it having run. Toggle flips m_isOpen and has the watcher's controls check again
 * whether the large map has room. While the speed slider is shown the panel is deactivated, after
 * its closing tween if it was open.
 */
namespace Vandrix;

/// <summary>The cards of all players, which the watcher pulls up from the lower edge.</summary>
public sealed class KyBattleGuiBattleWatchPanel : Singleton<KyBattleGuiBattleWatchPanel>
{
    /// <summary>Who may not watch everybody gets no tab, and the footer takes its place.</summary>
    private const float audiecneResrictionFooterOffset = -65, TabHeight = 74;

    public Button ReplayPanelPullButton = null!;
    public KyBattleGuiReplayPlayerInfo[] BlueTeamPlayerInfos = [], RedTeamPlayerInfos = [];

    /// <summary>Forward, it fades out what the panel takes the place of.</summary>
    public AlphaTween footerTweenAlpha = null!;
    public TextLabel m_txtPullButton = null!;
    public RectTransform BlueTeamRectTransform = null!, RedTeamRectTransform = null!;

    private AnchoredPositionTween panelTweenPosition = null!;
    private bool m_isOpen;

    public bool isOpen() => m_isOpen;
    public bool isClose() => !m_isOpen;

    public static void SetSelectedPlayer(int aGroupId, int aGroupIndex)
    {
        KyBattleGuiReplayPlayerInfo? card = CardOf(aGroupId, aGroupIndex);
        if (card != null) card.SetSelected(true);
    }

    public static void UpdateFaceIcon(int aGroupId, int aGroupIndex)
    {
        KyBattleGuiReplayPlayerInfo? card = CardOf(aGroupId, aGroupIndex);
        if (card != null) card.UpdateFaceIcon();
    }

    public static void DisableFixibleList() => SetMaxTeamMembers(KyMasterDataUtility.BATTLE_ROOM_TEAM_MEMBER_NUM);

    /// <summary>Once in a battle.</summary>
    public static void SetMaxTeamMembers(int num)
    {
        if (IsValid) Instance.ShrinkPanelHeight(num);
    }

    /// <summary>Makes room for the speed slider.</summary>
    public static void ClosePanel()
    {
        if (!IsValid) return;
        if (Instance.isOpen()) Instance.Toggle();
        else Instance.SceneObject.SetActive(false);
    }

    /// <summary>Opens it, or closes it.</summary>
    public void Toggle()
    {
        m_isOpen = !m_isOpen;
        m_txtPullButton.Text = m_isOpen ? "▼" : "▲";
        panelTweenPosition.Play(m_isOpen);
        footerTweenAlpha.Play(m_isOpen);
        // The faded footer could still catch taps meant for the cards, so its touches are off
        // while the panel is open.
        footerTweenAlpha.GetComponent<CanvasGroup>()!.BlocksTouches = !m_isOpen;
        KyBattleGuiBattleWatch.MakeRoom();
    }

    protected override void CreationStep()
    {
        if (!CheckInstance()) return;
        panelTweenPosition = GetComponent<AnchoredPositionTween>()!;
        ReplayPanelPullButton.Click.Add(() =>
        {
            if (!KyBattleGuiBattleWatch.IsShowSpeedControl() && !KyGameStatus.IsRestrictionSpetate()) Toggle();
        });
        panelTweenPosition.Finished.Add(() =>
        {
            if (KyBattleGuiBattleWatch.IsShowSpeedControl()) SceneObject.SetActive(false);
        });
    }

    private static KyBattleGuiReplayPlayerInfo? CardOf(int groupId, int groupIndex)
    {
        if (!IsValid) return null;
        // A group number other than Blue is looked up in the red column. An empty card has
        // GroupIndex -1, so no place counted from 1 finds it.
        KyBattleGuiReplayPlayerInfo[] column = groupId == (int)EGroupId.Blue ? Instance.BlueTeamPlayerInfos : Instance.RedTeamPlayerInfos;
        return Array.Find(column, card => card.GroupIndex == groupIndex);
    }

    /// <summary>
    /// Height of one card when the column holds the given number: 520 high, margins of 10 and 10
    /// and gaps of 5 give (520 - 20 - 5 * 4) / 5 = 96 for five cards.
    /// </summary>
    private static float GetPlayerInfoHeight(LayoutGroup column, int aPlayerInfoNum) =>
        (column.RectTransform.Rect.Height - column.MarginTop - column.MarginBottom - column.Spacing.Y * (aPlayerInfoNum - 1))
        / aPlayerInfoNum;

    private static void ApplyHeightOffset(RectTransform rect, float aHeightOffset) => rect.SizeDelta += new Vector2(0, aHeightOffset);

    private void ShrinkPanelHeight(int aNum)
    {
        foreach ((int i, KyBattleGuiReplayPlayerInfo card) in BlueTeamPlayerInfos.Index().Concat(RedTeamPlayerInfos.Index()))
            card.SceneObject.SetActive(i < aNum);
        int built = BlueTeamPlayerInfos.Length;
        LayoutGroup column = BlueTeamRectTransform.GetComponent<LayoutGroup>()!;
        // Going from five cards of 96 with gaps of 5 to three gives (96 + 5) * (3 - 5) = -202, and
        // a negative offset shrinks. The changes below add to the present sizes, so a second call
        // would start from the shrunk ones.
        float offset = (GetPlayerInfoHeight(column, built) + column.Spacing.Y) * (aNum - built);
        var own = (RectTransform)Transform;
        foreach (RectTransform rect in (RectTransform[])[own, BlueTeamRectTransform, RedTeamRectTransform]) ApplyHeightOffset(rect, offset);

        if (KyGameStatus.IsRestrictionSpetate())
        {
            // With the tab's height added, an offset of -202 becomes -128, so From rises by 128
            // instead of 202 and the closed panel rests 74 lower.
            offset += TabHeight;
            ((RectTransform)footerTweenAlpha.Transform).AnchoredPosition += new Vector2(0, audiecneResrictionFooterOffset);
        }
        panelTweenPosition.From -= new Vector2(0, offset);
        own.AnchoredPosition = panelTweenPosition.From;
    }
}
