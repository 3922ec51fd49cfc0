namespace Vandrix;

/// <summary>The one who builds, as battles know a player. Four cards belong to that, though nobody plays them.</summary>
public sealed class KyStageMakerPlayerManager : KyBattlePlayerManager
{
    private const int CARD_ID_FRONT_ATTACK_00 = 100001, CARD_ID_FRONT_ATTACK_01 = 300003, CARD_ID_AREA_ATTACK_00 = 210002;
    private const int CARD_ID_LONG_ATTACK_00 = 200002;

    /// <summary>In the order of the slots.</summary>
    private static readonly int[] s_cards = [CARD_ID_FRONT_ATTACK_00, CARD_ID_FRONT_ATTACK_01, CARD_ID_AREA_ATTACK_00, CARD_ID_LONG_ATTACK_00];

    public void RegistPlayer(structure.Player? aPlayer, EUserType aUserType, KyStageMakerHeroControl? aHeroControl)
    {
        if (aPlayer is null || aHeroControl == null || GetHeroRecord(aPlayer) is not { } heroRecord) return;
        structure.CardInfo[] cards = [.. s_cards.Select(static id => KyCardUtility.CreateCardInfo(id, 0, 1))];
        aPlayer.battleDeckInfo = new structure.BattleDeckInfo { card1 = cards[0], card2 = cards[1], card3 = cards[2], card4 = cards[3] };
        var deck = new KyCardDeck();
        for (int slot = 0; slot < cards.Length; slot++) deck.SetCardReal(slot, KyCardReal.FromInfo(slot, cards[slot]));

        var player = new KyBattlePlayer(aPlayer.user!.userId) { m_groupId = (int)EGroupId.Blue };
        player.SetPlayerInfo(aPlayer, aUserType);
        player.SetupDeck(deck, true);
        player.SetupHero(CreateHeroReal(aPlayer, heroRecord), deck, true);
        player.StartBattle();
        player.EquipCardFirst();
        aHeroControl.SetBattlePlayer(player);
        DressHero(player, aHeroControl);
        if (aUserType == EUserType.Owner) m_battlePlayerOwner = m_battlePlayerForcus = player;
        m_battlePlayerList.Add(player);
        KyBattleBuffDebuffEffectManager.RegistPlayer(player);
    }
}
