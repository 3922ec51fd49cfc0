namespace Vandrix.ContentTool;

/// <summary>
/// Rows that name no hero, or no stage, stand for all of them: so a new hero has its steps, its computer players, its board and the board's
/// rewards, and a new stage its place in the arenas, without a row of its own. A row that names it goes before the pattern.
/// </summary>
internal sealed class Patterns
{
    /// <summary>A hero's computer player has the hero's id times this, plus that of its pattern.</summary>
    private const int BotsOfHero = 1000;

    /// <summary>The same for its groups of sounds.</summary>
    private const int SoundGroupsOfHero = 100;

    private readonly List<ReadRow>[] _tables;
    private readonly KyMasterDataHeroRecord[] _heroes;
    private readonly KyMasterDataArenaStageInfoRecord[] _stages;
    private readonly KyMasterDataCardRecord[] _cards;
    private readonly KyMasterDataSingleBotRecord[] _named, _botPatterns;
    private readonly ILookup<int, int> _sortOfSkill;

    private Patterns(IEnumerable<List<ReadRow>> tables)
    {
        _tables = [.. tables];
        _heroes = [.. All<KyMasterDataHeroRecord>().Where(static hero => hero.display_order != 0)
            .OrderBy(static hero => hero.display_order)];
        _stages = [.. All<KyMasterDataArenaStageInfoRecord>().Where(static stage => stage.random_flg != 0)];
        _cards = [.. All<KyMasterDataCardRecord>()];
        _named = [.. All<KyMasterDataSingleBotRecord>().Where(static bot => bot.hero_id != 0)];
        _botPatterns = [.. All<KyMasterDataSingleBotRecord>().Where(static bot => bot.hero_id == 0)];
        _sortOfSkill = All<KyMasterDataCardSkillRecord>().ToLookup(static skill => skill.id, static skill => skill.skill_sort_type);
    }

    /// <summary>Puts the rows that a pattern stands for in its place.</summary>
    public static void Unfold(IEnumerable<List<ReadRow>> tables)
    {
        var patterns = new Patterns(tables);
        int heroes = patterns._heroes.Length;
        patterns.Unfold<KyMasterDataSingleBotRecord>(static bot => bot.hero_id == 0, static bot => bot.bot_id, heroes, patterns.MakeBot);
        patterns.Unfold<KyMasterDataSingleChallengeRecord>(
            static row => row.hero_id == 0, static row => (row.hero_id, row.challenge_no), heroes, patterns.MakeChallenge);
        patterns.Unfold<KyMasterDataSingleBoardRewardRecord>(
            static row => row.hero_id == 0,
            static row => (row.hero_id, row.line_no),
            heroes,
            (row, hero) => row.hero_id = patterns._heroes[hero].id);
        patterns.Unfold<KyMasterDataSoundSeRecord>(
            static row => row.hero_id == 0, static row => (row.hero_id, row.group_id), heroes, patterns.MakeSound);
        patterns.Unfold<KyMasterDataArenaStageRecord>(
            static row => row.stage_id == 0,
            static row => (row.id, row.stage_id),
            patterns._stages.Length,
            (row, stage) => row.stage_id = patterns._stages[stage].id);
    }

    private void MakeSound(KyMasterDataSoundSeRecord sound, int hero)
    {
        sound.hero_id = _heroes[hero].id;
        sound.group_id += sound.hero_id * SoundGroupsOfHero;
    }

    private IEnumerable<T> All<T>() => _tables.SelectMany(static rows => rows).Select(static row => row.Record).OfType<T>();

    /// <param name="fill">makes a copy of a pattern that of the hero or stage with this index</param>
    private void Unfold<T>(Func<T, bool> isPattern, Func<T, object> keyOf, int count, Action<T, int> fill) where T : MasterRecord, new()
    {
        HashSet<object> written = [.. All<T>().Where(row => !isPattern(row)).Select(keyOf)];
        foreach (List<ReadRow> rows in _tables)
        {
            List<ReadRow> patterns = rows.FindAll(row => row.Record is T record && isPattern(record));
            rows.RemoveAll(patterns.Contains);
            for (int index = 0; index < count; index++)
            {
                foreach (ReadRow pattern in patterns)
                {
                    var made = new T();
                    foreach (MasterColumn column in MasterColumn.Of(typeof(T)))
                        column.Field.SetValue(made, column.Field.GetValue(pattern.Record));
                    fill(made, index);
                    if (!written.Contains(keyOf(made))) rows.Add(pattern with { Record = made });
                }
            }
        }
    }

    /// <summary>As strong as its pattern, under a name of the table, with cards like the pattern's.</summary>
    private void MakeBot(KyMasterDataSingleBotRecord bot, int hero)
    {
        if (NamesakeOf(hero) is { } namesake) (bot.name_id, bot.name) = (namesake.name_id, namesake.name);
        List<int> deck = [];
        foreach ((int card, _) in bot.Cards()) deck.Add(CardLike(card, deck, turn: hero * (2 * deck.Count + 1) + bot.bot_id));
        (bot.card1_id, bot.card2_id, bot.card3_id, bot.card4_id) = (deck[0], deck[1], deck[2], deck[3]);
        bot.hero_id = _heroes[hero].id;
        bot.bot_id += bot.hero_id * BotsOfHero;
    }

    private KyMasterDataSingleBotRecord? NamesakeOf(int hero) => _named.Length > 0 ? _named[hero % _named.Length] : null;

    /// <summary>One that everybody can have, no rarer than the example and for the same purpose.</summary>
    private int CardLike(int exampleId, List<int> taken, int turn)
    {
        if (Array.Find(_cards, card => card.id == exampleId) is not { } example) return exampleId;
        KyMasterDataCardRecord[] alike = Array.FindAll(_cards, card => card is { is_event: 0, ban: 0 }
            && card.star_max <= example.star_max
            && PurposeOf(card) == PurposeOf(example)
            && !taken.Contains(card.id));
        return alike.Length > 0 ? alike[turn % alike.Length].id : exampleId;
    }

    /// <summary>All kinds of attack are one purpose.</summary>
    private int PurposeOf(KyMasterDataCardRecord card) =>
        Math.Max(_sortOfSkill[card.skill_id].FirstOrDefault(), (int)MASTER_CARD_ID.SORT_TYPE_AREA_ATTACK);

    /// <summary>The stages and the other heroes take turns over the board.</summary>
    private void MakeChallenge(KyMasterDataSingleChallengeRecord challenge, int hero)
    {
        challenge.hero_id = _heroes[hero].id;
        KyMasterDataArenaStageInfoRecord[] stages =
            Array.FindAll(_stages, static stage => stage.team_members == KyMasterDataUtility.BATTLE_ROOM_TEAM_MEMBER_NUM);
        if (challenge.stage_id == 0 && stages.Length > 0) challenge.stage_id = stages[(hero + challenge.challenge_no) % stages.Length].id;

        const int Seats = 5;
        int others = Math.Max(1, _heroes.Length - 1), seat = challenge.challenge_no * (others > Seats ? Seats : 1);
        challenge.enemy_bot_id_1 = Seat(challenge.enemy_bot_id_1);
        challenge.enemy_bot_id_2 = Seat(challenge.enemy_bot_id_2);
        challenge.enemy_bot_id_3 = Seat(challenge.enemy_bot_id_3);
        challenge.support_bot_id_1 = Seat(challenge.support_bot_id_1);
        challenge.support_bot_id_2 = Seat(challenge.support_bot_id_2);

        int Seat(int botId) => Array.Exists(_botPatterns, pattern => pattern.bot_id == botId)
            ? _heroes[(hero + 1 + seat++ % others) % _heroes.Length].id * BotsOfHero + botId
            : botId;
    }
}
