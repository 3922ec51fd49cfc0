/*
 * Adds computer-played participants by building a player record, reserving its user id and
 * starting the routine that creates its hero. The record comes either from the transport's
 * registration or from MakeUp, which fills it with the caller's team and place. The finished hero
 * goes to a callback that enters it among the other players and the computer players, for bots and
 * friends after switching on its battle AI. The id is reserved before loading starts, because
 * GetPlayerHero cannot yet find a hero that is still loading.
 */
using System.Buffers.Binary;
using System.Net;

namespace Vandrix;

/// <summary>Players that this client makes up and plays. Each call begins to load a hero and returns at once.</summary>
public abstract partial class KyBattleManagerBase
{
    private const int FirstBotUserId = 10, RegisteredBotDeckId = 1;
    private const string BotSno = "64153231";

    /// <summary>How many were asked for; also the port of the next one's made-up address.</summary>
    protected int m_cpuCount;

    /// <summary>The user ids of the computer players, whose heroes may still be loading.</summary>
    private readonly HashSet<int> m_cpuUserIds = [];

    public void AddCpuPlayer(int aHeroId, int aCostumeId, int aTeamId) => AddCpuPlayer(aHeroId, aCostumeId, aTeamId, "");

    /// <param name="aTeamId">not used: the transport fills the teams in turns</param>
    public void AddCpuPlayer(int aHeroId, int aCostumeId, int aTeamId, string aAiFileName)
    {
        structure.Player player = RegisterWithTransport(aHeroId, aCostumeId);
        // The AI level follows the level of the user that the transport returned, so user level 15
        // plays at 2. AddComputerPlayer enters the hero without switching on its battle AI.
        StartRoutine(CreateHero(player, EUserType.Cpu, aAiFileName, KyBattleUtility.GetAiLevel(player.user!.level), AddComputerPlayer));
    }

    /// <param name="aTeamId">not used: the transport fills the teams in turns</param>
    public void AddBotPlayer(int aBotId, int aTeamId)
    {
        // An unknown id has to return before the registration, which would raise the count and
        // reserve a user id for a bot that is not loaded.
        if (KyMasterDataSingleBot.Instance.GetRecordById(aBotId) is not { } bot) return;
        structure.Player player = RegisterWithTransport(bot.hero_id, bot.variation_no);
        player.user!.name = bot.name;
        player.deckId = RegisteredBotDeckId;
        player.battleDeckInfo = DeckOf(bot);
        StartRoutine(CreateHero(player, EUserType.Cpu, bot.ai_file, bot.ai_lv, AddThinkingPlayer));
    }

    public void AddBotPlayer(int aBotId, int aTeamId, int aTeamIndex)
    {
        if (KyMasterDataSingleBot.Instance.GetRecordById(aBotId) is not { } bot) return;
        // The count is read before MakeUp raises it: with nobody added yet the search for a free
        // id starts at 10, with one added at 11.
        var user = new structure.User { userId = FreeUserId(m_cpuCount + FirstBotUserId), name = bot.name(), sno = BotSno };
        structure.Player player = MakeUp(user, bot.hero_id, bot.variation_no, aTeamId, aTeamIndex);
        player.deckId = KyGomiMockDeckTable.GetIdRandom();
        player.battleDeckInfo = DeckOf(bot);
        StartRoutine(CreateHero(player, EUserType.Cpu, bot.ai_file, bot.ai_lv, AddThinkingPlayer));
    }

    /// <summary>
    /// Keeps the friend's own user id and deck number; without user or hero data nobody is added.
    /// </summary>
    public void AddFriendCpuPlayer(structure.FriendDeckInfo aFriendDeckInfo, int aTeamId, int aTeamIndex)
    {
        if (aFriendDeckInfo is not { user: { } user, heroInfo: { } hero }) return;
        structure.Player player = MakeUp(user, hero.heroId, hero.costumeNo, aTeamId, aTeamIndex);
        player.deckId = user.friendDeckNo;
        player.battleDeckInfo = aFriendDeckInfo.deckInfo;
        StartRoutine(CreateHero(player, EUserType.Cpu, "", KyBattleUtility.GetAiLevel(user.level), AddThinkingPlayer));
    }

    /// <summary>The first id from this one on that no participant has.</summary>
    protected int FreeUserId(int id)
    {
        while (id == UserId || m_cpuUserIds.Contains(id) || GetPlayerHero(id) != null) id++;
        return id;
    }

    protected void AddComputerPlayer(KyBattleHeroControl hero)
    {
        AddOtherPlayer(hero);
        m_cpuPlayers.Add(hero);
    }

    internal static structure.BattleDeckInfo DeckOf(KyMasterDataSingleBotRecord bot) => new()
    {
        card1 = KyCardUtility.CreateCardInfoByLevel(bot.card1_id, bot.card1_lv),
        card2 = KyCardUtility.CreateCardInfoByLevel(bot.card2_id, bot.card2_lv),
        card3 = KyCardUtility.CreateCardInfoByLevel(bot.card3_id, bot.card3_lv),
        card4 = KyCardUtility.CreateCardInfoByLevel(bot.card4_id, bot.card4_lv),
    };

    private void AddThinkingPlayer(KyBattleHeroControl hero)
    {
        hero.SetIsBattleHeroAiEnable(true);
        AddComputerPlayer(hero);
    }

    private structure.Player RegisterWithTransport(int heroId, int costumeId)
    {
        var address = new IPEndPoint(IPAddress.Loopback, m_cpuCount++);
        structure.Player player = KyNetworkController.RegistUser(address, heroId, costumeId, aIsBot: true).player_info;
        // The transport's id is a starting point that moves up past ids in use. It is reserved at
        // once, so that a second call made while this hero loads gets another.
        player.user!.userId = FreeUserId(player.user.userId);
        player.isBot = true;
        m_cpuUserIds.Add(player.user.userId);
        return player;
    }

    private structure.Player MakeUp(structure.User user, int heroId, int costumeId, int teamId, int teamIndex)
    {
        m_cpuCount++;
        m_cpuUserIds.Add(user.userId);
        // The loopback bytes 127, 0, 0, 1 are read lowest byte first, which gives 16777343 on any
        // machine. The count is already raised here, so a first player gets port 1 and index 2.
        return new structure.Player
        {
            user = user,
            p2p = new() { ip = BinaryPrimitives.ReadUInt32LittleEndian(IPAddress.Loopback.GetAddressBytes()), port = m_cpuCount },
            playerIndex = m_cpuCount + 1,
            heroInfo = new structure.HeroInfo { heroId = heroId, costumeNo = costumeId },
            groupId = teamId,
            groupIndex = teamIndex,
            isBot = true,
        };
    }
}
