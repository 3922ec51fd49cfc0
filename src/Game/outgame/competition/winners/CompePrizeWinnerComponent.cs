/*
 * Fills one row of the winners' list from its item, as a heading or as a prize. SetData switches
 * between the two and leaves the prize to ShowPrize, which picks the picture by the kind of prize.
 * A tap opens the card of the winner in the item that the row holds at that moment.
 */
using common;
using Main.Common;
using Main.Community;
using static Main.Competition.CompePrizeItem;

namespace Main.Competition;

/// <summary>A row of the winners. A tap shows the winner's card.</summary>
public sealed class CompePrizeWinnerComponent : CustomListViewItem<CompePrizeWinnerItem>
{
    // One of the two is shown.
    public SceneObject m_goTitleRoot = null!, m_goPrizeRoot = null!;

    public TextLabel m_txtTitle = null!, m_txtPrizeName = null!, m_txtWinnerName = null!;
    public Button? m_btnTop;
    public RewardUiSetter m_reward = null!;

    // Either the winner or that there is none.
    public SceneObject m_goWinnerName = null!, m_goWinnerHero = null!, m_goNoWinner = null!;

    /// <summary>The winning team's key, the winner's hero, and the colour of the winner's team.</summary>
    public Image m_imgWinnerKey = null!, m_imgWinnerHero = null!, m_imgTeamColor = null!;
    public Color m_colBlueTeam, m_colRedTeam;

    /// <summary>The list only finds out heights with it.</summary>
    private bool IsMeasuring => Name == DefaultItemCopyName;

    public override void SetData(CompePrizeWinnerItem item)
    {
        Item = item;
        bool isTitle = item.Type == ECompePrizeItemType.Title;
        m_goTitleRoot.SetActive(isTitle);
        m_goPrizeRoot.SetActive(!isTitle);
        m_txtTitle.Text = item.Title;
        // Headings have no prize record, so they must not reach ShowPrize. The row used for
        // measuring stops here too and loads no pictures.
        if (!isTitle && !IsMeasuring) ShowPrize(item.CompeReward!);
    }

    protected override void StartStep()
    {
        if (m_btnTop != null) m_btnTop.Click.Add(OpenCard);
    }

    private void ShowPrize(KyMasterDataCompeRewardRecord prize)
    {
        bool isWon = Item.Type == ECompePrizeItemType.Reward;
        m_txtPrizeName.Text = prize.Name();
        m_reward.SetDataNum(Item.RewardId);
        m_goWinnerName.SetActive(isWon);
        m_goWinnerHero.SetActive(isWon);
        m_goNoWinner.SetActive(!isWon);
        m_txtWinnerName.Text = Item.WinnerName;
        // The pattern covers both teams, so isWon applies to blue and red alike. A team's prize
        // comes with TEAM_NONE and shows no colour.
        m_imgTeamColor.SceneObject.SetActive(isWon && Item.Team is CompetitionTeam.TEAM_BLUE or CompetitionTeam.TEAM_RED);
        m_imgTeamColor.Color = Item.Team == CompetitionTeam.TEAM_BLUE ? m_colBlueTeam : m_colRedTeam;

        // At most one of the two is true: a won basic prize shows the key, any other won prize the
        // hero. A basic prize for all who took part shows neither.
        bool hasKey = isWon && prize.IsBasicPrize() && !prize.IsConditionJoin(), hasHero = isWon && !prize.IsBasicPrize();
        m_imgWinnerKey.SceneObject.SetActive(hasKey);
        m_imgWinnerHero.SceneObject.SetActive(hasHero);
        if (hasKey || hasHero) disposables.Add((hasKey ? m_imgWinnerKey : m_imgWinnerHero).ShowLoaded(Item.WinnerImagePath));
        // Without a profile the id is 0.
        if (m_btnTop != null) m_btnTop.Interactable = UserCard.CanOpen(Item.Profile?.userId ?? 0);
    }

    private void OpenCard()
    {
        // Held in a local, so the card's follow switch keeps changing the item it was opened for,
        // even if the row gets another item meanwhile.
        CompePrizeWinnerItem item = Item;
        if (item.Profile is { } winner) UserCard.OpenLatest(winner.userId, item.Follow, () => item.Follow = !item.Follow).BindTo(this);
    }
}
