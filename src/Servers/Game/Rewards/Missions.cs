using Network.WebSocket;
using packet;
using Servers.Game.Requests;
using Servers.Storage;
using structure;
using Vandrix;
using static Vandrix.MASTER_MISSION_ID;

namespace Servers.Game.Rewards;

/// <summary>A player's missions. One whose reward is taken stays stored until its term ends, so that it is not dealt again.</summary>
internal sealed class Missions
{
    private const int RandomPerDay = 2;

    /// <summary>The end of a mission that lasts.</summary>
    private const int Never = int.MaxValue;
    private const string LastSeq = "last mission", LastVisit = "day of missions";

    private readonly Call _call;
    private readonly Account _owner;
    private readonly List<Mission> _all;

    /// <summary>The completed missions that have just ended, and the presents that their rewards have become.</summary>
    private readonly Dictionary<long, (Mission Mission, long Present)> _ended = [];

    /// <summary>The player's main guild; none for a player without one.</summary>
    private readonly GuildEntry? _guild;

    /// <summary>Catches up with the time: ends the terms that are over, deals the present ones, and counts a day's first visit.</summary>
    public Missions(Call call, Account owner)
    {
        (_call, _owner, _all) = (call, owner, owner.Missions.All());
        _guild = call.Store.Guilds.Find(new Guilds.Memberships(call).MainOf(owner.Id));
        // First what the others have done: a guild may have completed a mission whose term has ended since.
        foreach (Mission mission in _all.FindAll(static mission => mission is { missionType: Mission.Type.GUILD, isCompleted: false }))
            FollowGuild(mission);
        foreach (Mission mission in _all.FindAll(IsOver)) End(mission);
        DealOpenRows();
        DealRandom();

        // Whose link a friend has answered may be away.
        if (call.HasPlayer && owner != call.Player) return;
        int today = ServerDay.Of(call.Now);
        if (owner.Counters[LastVisit] >= today && !ServerDay.IsFarAhead(owner.Counters[LastVisit], call.Now)) return;
        owner.Counters[LastVisit] = today;
        Advance(TYPE_TOTAL_LOGIN, 1);
    }

    public List<Mission> Listed => _all.FindAll(static mission => !mission.isReceived);

    /// <summary>With those that have been paid.</summary>
    public List<Mission> Completed => _all.FindAll(static mission => mission.isCompleted);

    public int NewCount => Listed.Count(static mission => mission.isNew);
    public int CompletedCount => Listed.Count(static mission => mission.isCompleted);

    public void MarkRead()
    {
        foreach (Mission mission in _all.Where(static mission => mission.isNew))
        {
            mission.isNew = false;
            _owner.Missions.Put(mission);
        }
    }

    /// <summary>Counts something that the player has done.</summary>
    /// <param name="subject">the hero or card, for the missions that name one</param>
    public void Advance(MASTER_MISSION_ID deed, int amount, int subject = 0)
    {
        if (amount <= 0) return;
        foreach (Mission mission in _all.Where(static mission => !mission.isCompleted))
        {
            if (GoalOf(mission) is not { } goal || goal.Deed != (int)deed || (goal.Subject != 0 && goal.Subject != subject)) continue;
            long total = mission.missionType == Mission.Type.GUILD
                ? _call.Store.GuildDeeds.Add(mission.targetId, mission.missionId, mission.clearLimitDt, amount)
                : (long)mission.total + amount;
            SetTotal(mission, total, goal);
        }
    }

    /// <param name="score">as the client has told it</param>
    public void CountBattle(int heroId, bool isWon, common.BattleScore score)
    {
        Advance(TYPE_BATTLE, 1);
        Advance(TYPE_HERO_BATTLE, 1, heroId);
        Advance(TYPE_TEAMWIN, isWon ? 1 : 0);
        Advance(TYPE_HERO_TEAMWIN, isWon ? 1 : 0, heroId);
        Advance(TYPE_KILL, score.killCount);
        Advance(TYPE_CAPTURE, score.captureCount);
        Advance(TYPE_SKILL_COUNT, score.cardSkillCount);
        Advance(TYPE_SPECIAL_COUNT, score.specialSkillCount);
        Advance(TYPE_HERO_ACTION, score.heroActionCount);
        Advance(TYPE_GAIN_SCORE, score.battleScore);
    }

    /// <summary>One whose term has ended since the player saw it is paid, too.</summary>
    /// <returns>none when the mission is not completed, has been paid, or its reward finds no room</returns>
    public Mission? Pay(long seq, Grants grants)
    {
        if (_ended.TryGetValue(seq, out (Mission Mission, long Present) late))
            return _call.PresentsOf(_owner).Open([late.Present], grants).Count > 0 ? late.Mission : null;
        if (Listed.Find(mission => mission.missionSeq == seq) is not { isCompleted: true } paid) return null;
        if (GoalOf(paid) is not { } goal || !grants.TryGive(goal.RewardId)) return null;
        paid.isReceived = true;
        _owner.Missions.Put(paid);
        return paid;
    }

    /// <returns>the missions of the table that have opened since the last dealing</returns>
    public List<Mission> DealOpenRows()
    {
        List<Mission> dealt = [];
        foreach (KyMasterDataMissionRecord row in _call.Tables.Missions.recordList)
        {
            Mission.Type kind = row.mission_sum == (int)SUM_GUILD ? Mission.Type.GUILD : Mission.Type.PERSONAL;
            if (kind == Mission.Type.GUILD && _guild is null) continue;
            if (Find(kind, row.id) is not null || !IsOpen(row)) continue;
            int end = EndOfTerm(row);
            if (_call.Now >= end) continue;
            Mission mission = Deal(kind, row.id, end);
            if (kind == Mission.Type.GUILD) FollowGuild(mission);
            dealt.Add(mission);
        }
        return dealt;
    }

    /// <summary>Puts another random mission in the place of one that is not completed.</summary>
    public Mission Exchange(long seq)
    {
        Mission? old = _all.Find(mission => mission.missionSeq == seq);
        Refuse.Unless(old is { missionType: Mission.Type.RANDOM, isCompleted: false }, Result.ERROR_OUT_OF_TERM);
        Mission drawn = Refuse.UnlessThere(DrawRandom(), Result.ERROR_MISSION_LIMIT_OVER);
        Remove(old);
        return drawn;
    }

    private bool IsOver(Mission mission) => mission.clearLimitDt <= _call.Now
        || (mission.clearLimitDt != Never && ServerDay.IsFarAhead(ServerDay.Of(mission.accept_date), _call.Now));

    /// <summary>A reward that was earned and not taken goes into the present box.</summary>
    private void End(Mission mission)
    {
        if (mission is { isCompleted: true, isReceived: false } && GoalOf(mission) is { } goal)
            _ended[mission.missionSeq] = (mission, _call.PresentsOf(_owner).Send(goal.RewardId));
        Remove(mission);
    }

    private void Remove(Mission mission)
    {
        _all.Remove(mission);
        _owner.Missions.Remove(mission);
    }

    private bool IsOpen(KyMasterDataMissionRecord row) =>
        ServerDay.IsBetween(row.start_day, row.end_day, _call.Now)
        && (row.condition_type != (int)CONDITION_MISSION || Find(Mission.Type.PERSONAL, row.condition_param) is { isReceived: true })
        && (row.mission_type != (int)TYPE_SNS_INVITE || HasCompany());

    /// <summary>Who plays alone has nobody to call back.</summary>
    private bool HasCompany() =>
        (_guild is not null && _call.Store.GuildTies.Count(_guild.Id, TieState.Joined) > 1)
        || _call.Store.Follows.Of(_owner.Id, 0, 1).Count > 0;

    private int EndOfTerm(KyMasterDataMissionRecord row) => row.Type switch
    {
        TYPE_DAILY => ServerDay.EndOfDay(_call.Now),
        TYPE_WEEKLY => ServerDay.EndOfWeek(_call.Now),
        _ => row.Term(_call.Now).end.ToUnixTime(),
    };

    private void DealRandom()
    {
        for (int count = _all.Count(static mission => mission.missionType == Mission.Type.RANDOM); count < RandomPerDay; count++)
            DrawRandom();
    }

    private Mission? DrawRandom()
    {
        List<KyMasterDataRandomMissionRecord> rows = _call.Tables.RandomMissions.recordList.FindAll(
            row => ServerDay.IsBetween(row.start_day, row.end_day, _call.Now) && Find(Mission.Type.RANDOM, row.id) is null);
        if (rows.Count == 0) return null;
        return Deal(Mission.Type.RANDOM, rows[_call.Server.Settings.Chance.Next(rows.Count)].id, ServerDay.EndOfDay(_call.Now));
    }

    private Mission Deal(Mission.Type kind, int id, int end)
    {
        var mission = new Mission
        {
            missionSeq = ++_owner.Counters[LastSeq],
            missionType = kind,
            missionId = id,
            state = Mission.State.RUNNING,
            accept_date = _call.Now,
            clearLimitDt = end,
            isNew = true,
        };
        _all.Add(mission);
        _owner.Missions.Put(mission);
        return mission;
    }

    /// <summary>
    /// All members of a guild work on the same mission. Who changes to another guild goes on with what that one has done.
    /// </summary>
    private void FollowGuild(Mission mission)
    {
        if (_guild is null)
        {
            Remove(mission);
            return;
        }
        (mission.targetId, mission.addSubject) = (_guild.Id, _guild.ShortName);
        if (GoalOf(mission) is { } goal)
            SetTotal(mission, _call.Store.GuildDeeds.Count(_guild.Id, mission.missionId, mission.clearLimitDt), goal);
    }

    private void SetTotal(Mission mission, long total, Goal goal)
    {
        mission.total = (int)Math.Min(total, goal.Amount);
        mission.isCompleted = mission.total >= goal.Amount;
        mission.state = mission.isCompleted ? Mission.State.COMPLETE : Mission.State.RUNNING;
        _owner.Missions.Put(mission);
    }

    private Mission? Find(Mission.Type kind, int id) => _all.Find(mission => mission.missionType == kind && mission.missionId == id);

    /// <returns>none when the table has lost the mission's row</returns>
    private Goal? GoalOf(Mission mission)
    {
        if (mission.missionType == Mission.Type.RANDOM)
        {
            return _call.Tables.RandomMissions.GetRecordById(mission.missionId) is { } drawn
                ? new Goal(drawn.mission_type, drawn.param0, drawn.param1, drawn.reward00)
                : null;
        }
        return _call.Tables.Missions.GetRecordById(mission.missionId) is { } row
            ? new Goal(row.mission_type, row.param0, row.param1, row.reward00)
            : null;
    }

    private sealed record Goal(int Deed, int Amount, int Subject, int RewardId);
}
