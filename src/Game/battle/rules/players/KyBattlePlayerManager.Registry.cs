/*
 * Brings a user into the battle and takes one out again. _registPlayer turns away incomplete or
 * duplicate input, builds the player and hands it to Enlist, which gives it a deck and a hero,
 * puts it into the shared list and ties it to its hero in the scene. The interface comes last,
 * because names and the ally display need the owner's group: whoever registers before the owner
 * waits in the list until WelcomeOwner shows everybody. TakeOut only undoes the bookkeeping, while
 * UnregistPlayer disposes the player as well.
 */
namespace Vandrix;

// Players come and go.
public partial class KyBattlePlayerManager
{
    private const int CARD_ID_FRONT_ATTACK_00 = 100001, CARD_ID_FRONT_ATTACK_01 = 300003, CARD_ID_AREA_ATTACK_00 = 210002;
    private const int CARD_ID_LONG_ATTACK_00 = 200002;

    /// <returns>none when there is nothing to register, or the user is here already</returns>
    public static KyBattlePlayer? RegistPlayer(structure.Player? playerInfo, EUserType userType, KyBattleHeroControl? hero) =>
        IsValid ? Instance._registPlayer(playerInfo, userType, hero) : null;

    public static bool UnregistPlayer(int aBattlePlayerId)
    {
        if (TakeOut(aBattlePlayerId) is not { } player) return false;
        player.Dispose();
        return true;
    }

    /// <returns>the player, for the caller to dispose when the hero has gone</returns>
    protected static KyBattlePlayer? TakeOut(int userId)
    {
        if (GetBattlePlayerByUserId(userId) is not { } player) return null;
        Instance.m_battlePlayerList.Remove(player);
        // The owner is cleared before the focus is looked at. So the focus falls back to an owner
        // who is still here, or to none when the one who leaves was both.
        if (Instance.m_battlePlayerOwner == player) Instance.m_battlePlayerOwner = null;
        if (Instance.m_battlePlayerForcus == player) Instance.m_battlePlayerForcus = Instance.m_battlePlayerOwner;
        return player;
    }

    /// <summary>The row of a player's hero; that of the stand-in when this client does not know it.</summary>
    public static KyMasterDataHeroRecord? GetHeroRecord(structure.Player playerInfo) =>
        KyMasterDataHero.GetById(playerInfo.heroInfo?.heroId ?? 0) ?? KyMasterDataHero.GetById(KyMasterDataHero.FAIL_SAFE_HERO_ID);

    protected virtual KyBattlePlayer? _registPlayer(structure.Player? playerInfo, EUserType userType, KyBattleHeroControl? hero)
    {
        // Lookups return the first match in the list, so a second player with the same id would
        // stay hidden behind the first.
        if (playerInfo?.user is not { } user || hero == null || GetBattlePlayerByUserId(user.userId) is not null) return null;
        if (GetHeroRecord(playerInfo) is not { } heroRecord) return null;

        var player = new KyBattlePlayer(user.userId) { m_groupId = playerInfo.groupId, IsEnableSpecial = m_isEnableSpecial };
        player.SetPlayerInfo(playerInfo, userType);
        Enlist(player, heroRecord, hero);
        // Enlist has set m_battlePlayerOwner by now if the user type is Owner, so this comparison
        // holds only for a player who has just become the owner.
        if (player == m_battlePlayerOwner) WelcomeOwner(player);
        else ShowInInterface(player);
        return player;
    }

    /// <summary>Gives the player the deck and the hero that its record names.</summary>
    protected void Enlist(KyBattlePlayer player, KyMasterDataHeroRecord heroRecord, KyBattleHeroControl hero)
    {
        // Callers must have run SetPlayerInfo before, with a record that has a user;
        // CreateHeroReal counts on the user too.
        structure.Player playerInfo = player.m_playerInfoLink!;
        KyCardDeck deck = CreateDeck(playerInfo);
        player.SetupDeck(deck, true);
        player.SetupHero(CreateHeroReal(playerInfo, heroRecord), deck, true);
        player.StartBattle();
        player.EquipCardFirst();
        // Up to this line a lookup by user id does not find the player, so nothing called during
        // the setup above can reach it through the list.
        m_battlePlayerList.Add(player);
        if (player.m_userType == EUserType.Owner) m_battlePlayerOwner = m_battlePlayerForcus = player;
        hero.SetBattlePlayer(player);
        DressHero(player, hero);
        KyBattleBuffDebuffEffectManager.RegistPlayer(player);
    }

    /// <summary>For those who do not fight: only the looks of the cards' moves count.</summary>
    protected static structure.BattleDeckInfo CreatePeacefulDeck() => new()
    {
        card1 = KyCardUtility.CreateCardInfo(CARD_ID_FRONT_ATTACK_00, 0, 1),
        card2 = KyCardUtility.CreateCardInfo(CARD_ID_FRONT_ATTACK_01, 0, 1),
        card3 = KyCardUtility.CreateCardInfo(CARD_ID_AREA_ATTACK_00, 0, 1),
        card4 = KyCardUtility.CreateCardInfo(CARD_ID_LONG_ATTACK_00, 0, 1),
    };

    /// <summary>
    /// Cards keep the slot they were brought in: with card2 missing, slots 0, 2 and 3 are filled
    /// and slot 1 stays unset. Spare cards come in only when the record has no deck at all, not to
    /// fill gaps in one.
    /// </summary>
    private static KyCardDeck CreateDeck(structure.Player playerInfo)
    {
        var deck = new KyCardDeck();
        structure.CardInfo?[] cards = playerInfo.battleDeckInfo is { } brought
            ? [brought.card1, brought.card2, brought.card3, brought.card4]
            : [.. GetSpareCardIds(playerInfo).Select(static id => KyCardUtility.CreateCardInfo(id, 0, 1))];
        for (int slot = 0; slot < cards.Length; slot++)
            if (cards[slot] is { cardId: not KyGameDefine.INVALID_ID } card) deck.SetCardReal(slot, KyCardReal.FromInfo(slot, card));
        return deck;
    }

    /// <summary>
    /// A debug deck goes before everything else. Otherwise deckId picks a row of the table, and row
    /// 0 serves for an id that the table does not have, so that row must exist.
    /// </summary>
    private static int[] GetSpareCardIds(structure.Player playerInfo) => KyBattleDebugCardDeck.IsSetted()
        ? KyBattleDebugCardDeck.GetCardList()
        : KyGomiMockDeckTable.GetByIndex(playerInfo.deckId) ?? KyGomiMockDeckTable.GetByIndex(0)!;

    private static KyHeroReal CreateHeroReal(structure.Player playerInfo, KyMasterDataHeroRecord hero)
    {
        KyMasterDataCardSkill skills = KyMasterDataCardSkill.Instance;
        // The three skills come from the hero row, not from heroInfo. When the row is the
        // fallback, a heroInfo that was brought along still keeps its own heroId.
        return new KyHeroReal(playerInfo.user!.userId, playerInfo.heroInfo ?? new structure.HeroInfo { heroId = hero.id }, hero,
            skills.GetRecordById(hero.skill_id), skills.GetRecordById(hero.passive_id), skills.GetRecordById(hero.action_id));
    }

    private static void DressHero(KyBattlePlayer player, KyBattleHeroControl hero)
    {
        player.m_heroFaceTextureController = hero.GetComponentInChildren<KyHeroFaceTextureController>();
        // A model may lack a face controller; the skill range and the effects below are set up all
        // the same.
        if (player.m_heroFaceTextureController != null)
            player.m_heroFaceTextureController.SetDefaultId(hero.HeroParam.m_defaultFaceId, hero.HeroParam.m_battleDefaultFaceId, 0);
        player.m_guiSkillRange = hero.SceneObject.AddComponent<KyBattleGuiSkillRange>();
        player.m_guiSkillRange.SetBattlePlayer(player);
        KyBattleFxSetupper.SetupAura(player);
        KyBattleFxSetupper.SetupUnleash(player);
    }

    /// <summary>Those who came before could not be shown: nobody knew who is friend and who is enemy.</summary>
    private void WelcomeOwner(KyBattlePlayer owner)
    {
        KyBattleGuiChatManager.SetupElementCooldownTime();
        KyBattleGuiChatManager.InitializeChatElement(0, (EGroupId)owner.m_groupId);
        KyBattleGuiAdvice.StartBattleAdvice(owner);
        // The owner is in the list already, so this loop shows the owner's own name too.
        foreach (KyBattlePlayer player in m_battlePlayerList) ShowInInterface(player);
    }

    private void ShowInInterface(KyBattlePlayer player)
    {
        if (m_battlePlayerOwner is not { } owner) return;
        KyBattleGuiPlayerNameManager.RegistBattlePlayer(player, owner.m_groupId, owner.GetCardLevelTotal());
        // The ally display leaves out the owner and all enemies, and stays unused in replays and
        // for spectators, where only names are registered.
        if (player != owner && player.IsFriend() && !KyBattleController.IsReplayOrSpectate())
            KyBattleGuiAllyHeroManager.RegistPlayer(player, owner.m_groupId);
    }
}
