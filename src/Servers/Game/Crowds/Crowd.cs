/*
 * Fills the store for one new account with a crowd of other accounts and the traces they would
 * leave: follows, blocks, posts, stages, season results, battles, guilds and competitions. Gather
 * first puts the people into _people, then enriches the player, and the later steps pick people by
 * their index in that list, so the list must be complete and keep its order. Texts come from
 * WidestTexts by index, and most rows go straight into call.Store. Remainders of the index vary
 * the rows, so that a list shows its different cases side by side.
 */
using common;
using Servers.Game.Draws;
using Servers.Game.Guilds;
using Servers.Game.Seasons;
using Servers.Storage;
using structure;
using Vandrix;
using BattleDeckInfo = structure.BattleDeckInfo;
using BattleRank = structure.BattleRank;
using CardInfo = structure.CardInfo;

namespace Servers.Game.Crowds;

/// <summary>
/// Surrounds a new account with hundreds of others, who bear the longest names that are permitted, and gives all of them the largest
/// numbers. So every screen can be looked at with as much as it will ever have to hold.
/// </summary>
internal sealed class Crowd(Call call, Account player)
{
    /// <summary>
    /// People are befriended and Strangers blocked; Rows is the length of the lists of battles,
    /// guilds and competitions. Whoever lowers People must keep it above Rows and MostMembers,
    /// since those loops pick from the befriended part of _people.
    /// </summary>
    private const int People = 200, Strangers = 60, Rows = 60, MostMembers = 100, ProfileLabels = 6;
    private const int Many = 9_999, VeryMany = 99_999_999;

    /// <summary>
    /// Names are numbered from the distance between the player's id and the first id, so that the
    /// crowds of two players start at different numbers. With a distance of 261 the people are
    /// numbered 0261 to 0520.
    /// </summary>
    private readonly WidestTexts _texts = new(call.Tables, player.Id - Accounts.FirstId);
    /// <summary>
    /// Indices 0 to 199 are the befriended people, 200 to 259 the blocked ones.
    /// </summary>
    private readonly List<Account> _people = [];

    /// <summary>
    /// One day ago. Rows are dated some seconds before or after it, at most 210 after, so that none
    /// of them lies in the future.
    /// </summary>
    private int Day => call.Now - 86_400;

    /// <summary>Once, at the sign-up.</summary>
    public void Gather()
    {
        // First of all, because each later step except Enrich reads _people.
        for (int i = 0; i < People + Strangers; i++) _people.Add(NewPerson(i));
        Enrich(player);
        Befriend();
        Write();
        Build();
        Fight();
        FoundGuilds();
        HoldCompetitions();
    }

    /// <summary>
    /// Makes the account at index with a starter's outfit, then raises its numbers. Icons go round
    /// by remainder, so there must be at least one.
    /// </summary>
    private Account NewPerson(int index)
    {
        int[] icons = [.. Starter.Icons(call.Tables)], labels = [.. Starter.Labels(call.Tables)];
        var user = new User { name = _texts.Name(index), iconNo = icons[index % icons.Length], inquiryCode = "0000000000" };
        Account person = call.Accounts.Add($"crowd {Secret.NewCode(20)}", user);
        Starter.Equip(call.Tables, person, call.TreasuryOf(person, "crowd"));
        MakeGreat(user);
        // Two hours further back for each person: index 0 was here just now, index 12 a day ago,
        // index 259 more than 21 days ago.
        user.lastLogin = call.Now - (index * 7_200);
        user.favoriteProfileLabel.AddRange(labels.Take(ProfileLabels));
        call.Store.PlayerNames.Put(person.Id, user.name);
        return person;
    }

    /// <summary>
    /// Takes level and experience from the last row of the level table, which must therefore be the
    /// highest. For the player, the 200 follows and followers agree with the ties that Befriend
    /// stores.
    /// </summary>
    private void MakeGreat(User user)
    {
        user.level = call.Tables.Levels.recordList[^1].level;
        user.exp = call.Tables.Levels.recordList[^1].exp;
        user.battleRank = user.mostBattleRank = BattleRank.BATTLE_RANK_S9;
        user.battlePoint = VeryMany;
        user.battleExp = VeryMany;
        user.win = user.lose = user.draw = Many;
        user.followNum = user.followerNum = People;
    }

    /// <summary>Every hero in all costumes, every card beyond its last limit, presents, and money enough for everything.</summary>
    private void Enrich(Account owner)
    {
        MakeGreat(owner.User);
        Treasury treasury = call.TreasuryOf(owner, "crowd");
        treasury.GivePaidMoney(VeryMany);
        treasury.GiveFreeMoney(VeryMany);
        // Costumes come before medals, because the medals go to the heroes whom the owner has by
        // then.
        foreach (KyMasterDataHeroVariationRecord costume in HeroOdds.Offered(call.Tables, call.Now))
            treasury.GiveCostume(costume.hero_id, costume.costume_id);
        foreach (HeroInfo hero in owner.Heroes.All()) treasury.GiveMedals(hero.heroId, Many);
        foreach (KyMasterDataCardRecord card in CardOdds.Offered(call.Tables, call.Now))
            Perfect(owner, treasury.GiveCard(card.id, Many), card.star_max);
        // The ticket kinds are gathered from the rewards that give them. Several rewards may share
        // a kind, hence Distinct, and an id of 0 or less is no ticket.
        foreach (int ticket in call.Tables.Rewards.recordList.Select(static reward => reward.ticket_id)
            .Where(static id => id > 0)
            .Distinct())
            treasury.GiveTickets(ticket, Many);
        treasury.GiveSeasonTickets(Many);
        foreach (KyMasterDataRewardRecord reward in call.Tables.Rewards.recordList.Take(People)) call.PresentsOf(owner).Send(reward.id);
    }

    /// <summary>One in four still waits to be led beyond its limit.</summary>
    private void Perfect(Account owner, CardInfo card, int rarity)
    {
        // If the last limit is 5, card 8 stops at 4 and card 9 gets 5. The level parameter is read
        // at one less than that, so at index 3 and 4.
        int last = (int)call.Tables.Parameter(vdx_Param_All_ID.CARD_LIMIT_UNLOCK_LEVEL_INITIAL).param2;
        card.limitBreak = card.cardId % 4 == 0 ? last - 1 : last;
        int limit = (int)call.Tables.Parameter(vdx_Param_All_ID.CARD_LIMIT_UNLOCK_LEVEL).GetParamByIndex(card.limitBreak - 1);
        // The card gets just the experience of its highest level at this limit. The level table
        // must have a row for that level, or this throws.
        card.exp = call.Tables.CardLevels.recordList.Find(row => row.level == limit)!.Exp(rarity);
        owner.Cards.Put(card);
    }

    /// <summary>
    /// Ties each of the first 200 people to the player in both directions. Every third is a
    /// favourite, and a higher index means an older tie.
    /// </summary>
    private void Befriend()
    {
        for (int i = 0; i < People; i++)
        {
            Account friend = _people[i];
            call.Store.Follows.Add(player.Id, friend.Id, isFavorite: i % 3 == 0, Day - i);
            call.Store.Follows.Add(friend.Id, player.Id, isFavorite: false, Day - i);
        }
        // Strangers begin behind the friends in the list, so nobody is both followed and blocked.
        for (int i = 0; i < Strangers; i++) call.Store.Blocks.Add(player.Id, _people[People + i].Id, Day - i);
    }

    private void Write()
    {
        int[] tags = [.. call.Tables.PostTags.recordList.Select(static tag => tag.id)];
        // The loop leaves the last person's post here, and ten more posts then carry its id where
        // the others have 0. They are dated from Day + 200, after that post at Day + 199.
        Post post = null!;
        for (int i = 0; i < People; i++) post = call.Store.Posts.Add(_people[i].Id, 0, Day + i, _texts.Post(i), [tags[i % tags.Length]]);
        for (int i = 0; i < 10; i++) call.Store.Posts.Add(_people[i].Id, post.Id, Day + People + i, _texts.Post(i), []);
        call.Store.Posts.Add(player.Id, 0, Day + People, _texts.Post(0), [tags[0]]);
    }

    /// <summary>
    /// Stages 0, 20, 40 and so on are the player's, ten in all; the other 190 belong to the person
    /// of the same index.
    /// </summary>
    private void Build()
    {
        for (int i = 0; i < People; i++)
        {
            Account builder = i % 20 == 0 ? player : _people[i];
            var info = new StageMakerStageInfo
            {
                stageName = _texts.StageName(i),
                stageComment = _texts.StageComment(i),
                createUserId = builder.Id,
                createUserName = builder.User.name,
                baseStageId = call.Tables.Surroundings.recordList[i % call.Tables.Surroundings.recordList.Count].id,
                localModiDt = Day,
                isPublish = true,
                stageCostSize = Many,
            };
            int stage = call.Store.Stages.Add(builder.Id, info, isPublic: true, [], banner: null);
            // What follows is for stages of others: the player has saved and played them, but has
            // no such tie to a stage of his own.
            if (builder == player) continue;
            call.Store.StageTies.Save(player.Id, stage, Day + i);
            call.Store.StageTies.Play(player.Id, stage, Day + i);
            // Indices 1, 11, 21 and so on, which are never the player's, for his are multiples of
            // 20.
            if (i % 10 == 1) call.Store.StagePosts.Add(builder.Id, 0, stage, Day + i, _texts.Post(i), isForAll: true);
        }
        // Subtracting the id gives each stage a different count, so that an order by it has no
        // ties: stage 1 gets 99,999,998. There is no condition, so the statement covers the whole
        // table.
        call.Store.Database.Run($"UPDATE stages SET goods = {VeryMany} - id");
    }

    /// <summary>
    /// Season results need an open season and are left out between seasons; the battles are
    /// recorded either way.
    /// </summary>
    private void Fight()
    {
        if (SeasonCalendar.Open(call)?.season is { } season)
        {
            SeasonJobs.PlanEnd(call, season);
            // One round more than there are people: the last is the player's, whose 99,999,799
            // points put him behind all 200 others.
            for (int i = 0; i <= People; i++)
            {
                Account ranked = i == People ? player : _people[i];
                var result = new SeasonResult(season.id, ranked.Id, VeryMany - i, Many, Many, BattleRank.BATTLE_RANK_S9);
                call.Store.SeasonResults.Put(result);
                PlayerRankings.Note(call, result);
            }
        }
        for (int i = 0; i < Rows; i++) RecordBattle(i);
    }

    /// <summary>
    /// Stores a finished battle of three against three, with the player in seat 0. The id holds the
    /// player's id and the index, so that the battles of two crowds stay apart.
    /// </summary>
    private void RecordBattle(int index)
    {
        var info = new BattleReplayInfo
        {
            battleId = $"crowd{player.Id}x{index}",
            date = Day + index,
            battleType = (BattleType)(index % 3),
            isCustom = index % 3 == (int)BattleType.BATTLE_TYPE_CUSTOM,
            stageId = call.Tables.ArenaStages.recordList[0].id,
            isComplete = true,
            blueTeamLandCount = 3,
            redTeamLandCount = 4,
            totalBattleScore = VeryMany,
        };
        for (int seat = 0; seat < 6; seat++)
        {
            // Seats 1 to 5 take the five people that follow the index, so nobody sits twice in one
            // battle.
            Account fighter = seat == 0 ? player : _people[(index + seat) % People];
            info.players.Add(new BattleReplayPlayer
            {
                userId = fighter.Id,
                name = fighter.User.name,
                iconId = fighter.User.iconNo,
                battleRank = BattleRank.BATTLE_RANK_S9,
                battlePoint = VeryMany,
                playerIndex = seat,
                groupId = seat < 3 ? 1 : 2,
                groupIndex = seat % 3,
                heroId = fighter.User.mainHeroId,
                deckInfo = DeckOf(fighter),
            });
        }
        // Even indices are won by group 1, the player's. The seat below must give the same
        // outcome, so change both together.
        call.Store.Battles.Put(new BattleRecord(info, Winner: 1 + (index % 2)));
        call.Store.Battles.Put(new BattleSeat(info.battleId, player.Id, info.date, info.battleType, 1, player.User.mainHeroId)
        {
            State = SeatState.Finished,
            Result = index % 2 == 0 ? BattleResult.BATTLE_RESULT_WIN : BattleResult.BATTLE_RESULT_LOSE,
            TeamRank = 1,
            Score = new BattleScore { killCount = 99, deathCount = 99, assistCount = 99, battleScore = Many, captureCount = 99 },
        });
    }

    /// <summary>
    /// Takes the first four cards, so the fighter must own at least four; with fewer this throws.
    /// </summary>
    private BattleDeckInfo DeckOf(Account fighter)
    {
        List<CardInfo> cards = fighter.Cards.All();
        return new BattleDeckInfo { card1 = cards[0], card2 = cards[1], card3 = cards[2], card4 = cards[3] };
    }

    /// <summary>The player leads one, is in another, and finds many more.</summary>
    private void FoundGuilds()
    {
        var memberships = new Memberships(call);
        int[] icons = [.. call.Tables.GuildIcons.recordList.Select(static icon => icon.id)];
        for (int i = 0; i < Rows; i++)
        {
            // The player founds guild 0, and person i founds guild i. Person 0 founds none.
            Account master = i == 0 ? player : _people[i];
            GuildEntry guild = call.Store.Guilds.Add(new GuildEntry
            {
                Name = _texts.GuildName(i),
                ShortName = _texts.ShortName(i),
                Description = _texts.Post(i),
                Notice = _texts.Post(i + 1),
                IconId = icons[i % icons.Length],
                JoinType = i % 2 == 0 ? Guild.JoinType.APPROVAL : Guild.JoinType.FREE,
                JoinRank = BattleRank.BATTLE_RANK_F,
                HidesMembers = false,
                Master = master.Id,
                Founded = Day,
            });
            memberships.Join(guild, master.Id);
            if (i == 1) memberships.Join(guild, player.Id);
            if (i == 0) FillGuild(memberships, guild);
        }
    }

    /// <summary>
    /// The master has joined already, so counting from 1 fills the guild exactly to its limit.
    /// Applicants are taken from the end of the friends, 199 down to 141, which keeps them apart
    /// from the members while the limit is at most 141.
    /// </summary>
    private void FillGuild(Memberships memberships, GuildEntry guild)
    {
        int members = GuildTerms.Of(call).Members;
        for (int i = 1; i < members; i++)
        {
            call.Store.GuildTies.Put(
                new GuildTie(guild.Id, _people[i].Id, TieState.Joined, Day, IsMain: true, i % 2 == 0 ? _texts.GuildComment(i) : ""));
        }
        for (int i = 1; i < Rows; i++) call.Store.GuildTies.Put(new GuildTie(guild.Id, _people[People - i].Id, TieState.Requested, Day));
        for (int i = 1; i < Rows; i++) call.Store.GuildPosts.Add(guild.Id, 0, _people[i].Id, Day + i, _texts.Post(i));
        // After the ties are stored, since they were put in directly and not through Join.
        memberships.Rank(guild);
    }

    private void HoldCompetitions()
    {
        var terms = new Competitions.CompetitionTerms(call);
        for (int i = 0; i < Rows; i++)
        {
            var room = new CompetitionRoom
            {
                name = _texts.CompetitionName(i),
                comment = i % 3 == 2 ? "" : _texts.Post(i),
                searchId = $"{10_000_000 + player.Id + (i * 1_000_000)}",
                distType = TeamDistributeType.DIST_RANDOM,
                createUserId = _people[i].Id,
                sponsorUserName = _people[i].User.name,
                sponsorOsType = KyGameStatus.GetOsType(),
                capacity = terms.Capacities.Max(),
                competitionStartTime = call.Now + (3_600 * (i + 1)),
                competitionTermMinutes = terms.Lengths.Max(),
                joinRank = terms.LowestRank,
                rankLimitLower = terms.LowestRank,
                rankLimitUpper = terms.HighestRank,
                audienceUserLimit = terms.Watchers,
                regulationList = new BattleRegulationList(),
            };
            // Built first without results, because their time is reckoned from the entry's own
            // End. What Add returns is used from then on, as Join needs its id.
            var entry = new CompetitionEntry(0, room);
            entry = call.Store.Competitions.Add(entry with { Results = entry.End + terms.CountingSeconds });
            Competitions.CompetitionLife.Plan(call, entry);
            if (i == 0) Join(entry);
        }
    }

    /// <summary>
    /// Fills the room up to its capacity, but with no more than 100. The player takes the place of
    /// person 1 and so plays for red; each member also says one line in the chat.
    /// </summary>
    private void Join(CompetitionEntry entry)
    {
        for (int i = 0; i < Math.Min(MostMembers, entry.Terms.capacity); i++)
        {
            Account member = i == 1 ? player : _people[i];
            var team = i % 2 == 0 ? CompetitionTeam.TEAM_BLUE : CompetitionTeam.TEAM_RED;
            call.Store.CompetitionMembers.Put(new CompetitionMember(entry.Id, member.Id, team, Day + i) { Points = VeryMany });
            var said = new ChatMessage
            {
                userId = member.Id,
                playerName = member.User.name,
                iconNo = member.User.iconNo,
                date = Day + i,
                chatMessage = _texts.Post(i),
                team = CompetitionTeam.TEAM_ALL,
                seq = i + 1,
            };
            call.Store.CompetitionNews.Add(entry.Id, said, CompetitionTeam.TEAM_NONE);
        }
    }
}
