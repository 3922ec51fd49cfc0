using common;

namespace Vandrix;

/// <summary>All who are in the lounge. Each has the same four cards, of which only the looks of their moves count.</summary>
public sealed class KyLobbyPlayerManager : KyBattlePlayerManager
{
    private const int CARD_ID_FRONT_ATTACK_00 = 100001, CARD_ID_FRONT_ATTACK_01 = 300003, CARD_ID_AREA_ATTACK_00 = 210002;
    private const int CARD_ID_LONG_ATTACK_00 = 200002;

    /// <summary>In the order of the slots.</summary>
    private static readonly int[] s_cards = [CARD_ID_FRONT_ATTACK_00, CARD_ID_FRONT_ATTACK_01, CARD_ID_AREA_ATTACK_00, CARD_ID_LONG_ATTACK_00];

    public void RegistPlayer(LobbyPlayer? aLobbyPlayer, EUserType aUserType, KyLobbyHeroControl? aHeroControl)
    {
        if (aLobbyPlayer is null || aHeroControl == null) return;
        structure.Player info = aLobbyPlayer.ToPlayer()!;
        if (GetHeroRecord(info) is not { } heroRecord) return;

        KyCardDeck deck = PracticeDeck(aLobbyPlayer, info);
        var player = new KyLobbyPlayer(aLobbyPlayer.userId) { m_groupId = (int)EGroupId.Blue };
        player.SetPlayerInfo(aLobbyPlayer, info, aUserType);
        player.SetupDeck(deck, true);
        player.SetupHero(CreateHeroReal(info, heroRecord), deck, true);
        player.StartBattle();
        player.EquipCardFirst();
        aHeroControl.SetBattlePlayer(player);
        DressHero(player, aHeroControl);
        aHeroControl.Hero.m_GroupColorId = player.m_groupId;
        if (aUserType == EUserType.Owner) m_battlePlayerOwner = m_battlePlayerForcus = player;

        m_battlePlayerList.Add(player);
        KyLobbyGuiPlayerNameManager.RegistBattlePlayer(player);
        KyBattleBuffDebuffEffectManager.RegistPlayer(player);
    }

    /// <summary>For the rest of the frame what belongs to the hero may still ask for its player.</summary>
    public void LeavePlayer(int aUserId)
    {
        if (TakeOut(aUserId) is { } player) Streams.NextFrame().Subscribe(_ => player.Dispose());
    }

    private static KyCardDeck PracticeDeck(LobbyPlayer player, structure.Player info)
    {
        var deck = new KyCardDeck();
        structure.CardInfo[] cards = [.. s_cards.Select(static id => KyCardUtility.CreateCardInfo(id, 0, 1))];
        for (int slot = 0; slot < cards.Length; slot++) deck.SetCardReal(slot, KyCardReal.FromInfo(slot, cards[slot]));
        info.battleDeckInfo = new structure.BattleDeckInfo { card1 = cards[0], card2 = cards[1], card3 = cards[2], card4 = cards[3] };
        player.deckInfo = new BattleDeckInfo
        {
            card1 = Shared(cards[0]),
            card2 = Shared(cards[1]),
            card3 = Shared(cards[2]),
            card4 = Shared(cards[3]),
        };
        return deck;
    }

    private static CardInfo Shared(structure.CardInfo card) => new()
    {
        cardId = card.cardId,
        exp = card.exp,
        count = card.count,
        limitBreak = card.limitBreak,
        acquisitionDate = card.acquisitionDate,
    };
}
