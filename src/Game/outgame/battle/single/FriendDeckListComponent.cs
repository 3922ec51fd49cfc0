/*
 * Shows a possible team-mate, either a friend's lent deck or a bot, and passes taps on to
 * FriendDeckListView. The row does not change its own selection: it sends its index and the
 * opposite of its present state, and the view sets the flag and refreshes the rows.
 */
using Main.Common;
using structure;

namespace Main.Battle.Single;

/// <summary>A possible team-mate with hero and cards. A tap takes it along, or leaves it behind again.</summary>
public sealed class FriendDeckListComponent : CustomListViewItem<FriendDeckListItem>
{
    public FriendDeckListView m_view = null!;
    public Image m_userIcon = null!, m_hero = null!;
    public TextLabel m_userName = null!, m_userLevel = null!, m_heroName = null!;
    public SceneObject m_levelFrame = null!, m_selected = null!;
    public Common.DeckCardList m_cards = null!;
    public Common.DeckParamPanel m_values = null!;
    public Button m_use = null!;

    public override void SetData(FriendDeckListItem item)
    {
        Item = item;
        m_userIcon.SceneObject.SetActive(!item.supportBot);
        m_levelFrame.SetActive(!item.supportBot);
        m_selected.SetActive(item.selected);
        // A selected row can still be tapped when the team is full, or the choice could not be
        // undone.
        m_use.Interactable = item.enableToggle || item.selected;
        if (item.frendDeck is { } friend) ShowFriend(friend);
        else if (KyMasterDataSingleBot.Instance.GetRecordById(item.botId) is { } bot)
        {
            m_userName.Text = bot.name();
            ShowDeck(new HeroInfo { heroId = bot.hero_id, costumeNo = bot.variation_no }, BotTeam.CardsOf(bot));
        }
    }

    protected override void StartStep()
    {
        base.StartStep();
        // Index and Item are read at the moment of the tap, so a row that has been filled again
        // acts for its present item.
        m_use.Click.Add(() => m_view.CheckFriendDeck(Index, !Item.selected));
    }

    private void ShowFriend(FriendDeckInfo friend)
    {
        disposables.Add(m_userIcon.ShowLoaded(friend.profile.IconPath()));
        m_userName.Text = friend.profile.Name();
        m_userLevel.Text = $"{friend.profile.Level()}";
        // A missing hero or deck is replaced by an empty one, so ShowDeck needs no null checks for
        // them.
        ShowDeck(friend.heroInfo ?? new(), [.. (friend.deckInfo ?? new()).ToArrayCards()]);
    }

    private void ShowDeck(HeroInfo hero, List<CardInfo?> cards)
    {
        m_heroName.Text = KyMasterDataHero.GetById(hero.heroId)?.Name ?? "";
        disposables.Add(m_hero.ShowLoaded(KyMasterDataHero.Instance.GetMenuListImageFileById(hero.heroId)));
        m_cards.SetData(cards);
        m_values.SetData(new Common.DeckParamItem(hero, cards));
    }
}
