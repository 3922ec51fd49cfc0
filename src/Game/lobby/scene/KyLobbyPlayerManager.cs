using common;

namespace Vandrix;

/// <summary>All who are in the lounge. Each has the same four cards, of which only the looks of their moves count.</summary>
public sealed class KyLobbyPlayerManager : KyBattlePlayerManager
{
    public void RegistPlayer(LobbyPlayer? aLobbyPlayer, EUserType aUserType, KyLobbyHeroControl? aHeroControl)
    {
        if (aLobbyPlayer is null || aHeroControl == null) return;
        structure.Player info = aLobbyPlayer.ToPlayer()!;
        if (GetHeroRecord(info) is not { } heroRecord) return;

        structure.BattleDeckInfo deck = info.battleDeckInfo = CreatePeacefulDeck();
        aLobbyPlayer.deckInfo = new BattleDeckInfo
        {
            card1 = Shared(deck.card1!),
            card2 = Shared(deck.card2!),
            card3 = Shared(deck.card3!),
            card4 = Shared(deck.card4!),
        };
        var player = new KyLobbyPlayer(aLobbyPlayer.userId) { m_groupId = (int)EGroupId.Blue };
        player.SetPlayerInfo(aLobbyPlayer, info, aUserType);
        Enlist(player, heroRecord, aHeroControl);
        aHeroControl.Hero.m_GroupColorId = player.m_groupId;
        KyLobbyGuiPlayerNameManager.RegistBattlePlayer(player);
    }

    /// <summary>For the rest of the frame what belongs to the hero may still ask for its player.</summary>
    public void LeavePlayer(int aUserId)
    {
        if (TakeOut(aUserId) is { } player) Streams.NextFrame().Subscribe(_ => player.Dispose());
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
