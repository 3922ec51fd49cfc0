/*
 * Films one hosted battle for each arena and puts the pictures on a single sheet. Run prepares the
 * offscreen window, the stage and the sheet; Play then follows the battle from the flight to its
 * replay on a table. The rows must keep that order, because each waits for a state that the battle
 * reaches only once. Rows that are not wanted are skipped, but the battle itself still runs to its
 * end. The current arena and the battle's record are kept in fields, which the later steps read.
 */
using System.Numerics;
using Boot;
using Engine.Desktop;
using Game.Tests;
using Protocol;
using Servers.Game;
using Servers.Relay;
using Servers.Storage;
using Servers.Tests.Clients;
using SkiaSharp;
using structure;

namespace Game.Bench;

/// <summary>
/// Draws every staged shot of a match, a row of frames for each: the flight over the arena, both entrances, the start, the heroes' specials,
/// a fall, the view from above, the finish, the winners, and the same battle on a table.
/// </summary>
internal sealed class ShotVerb(BattleStage stage, StripSheet sheet, string[]? wanted)
{
    private const int UsualTeam = 3;

    /// <summary>In seconds, for each wait.</summary>
    private const float Longest = 200;

    /// <summary>
    /// These fill up the teams behind the heroes that were asked for; ten names are enough for two
    /// teams of five.
    /// </summary>
    private static readonly string[] s_usual = ["an00", "du00", "he00", "gu00", "sp00", "mc00", "gk00", "dn00", "cg00", "iw00"];
    private static readonly string[] s_rows = ["flight", "blue", "red", "start", "special", "fall", "map", "finish", "winners", "table"];

    private string _arena = "";

    /// <summary>The battle as the server has it on record.</summary>
    private BattleReplayInfo _record = new();

    public static void Run(Arguments arguments)
    {
        int width = arguments.Number("width", 540), height = arguments.Number("height", 960);
        string[] arenas = arguments.List("stage") ?? ["st01"], heroes = arguments.List("hero") ?? [];
        string[]? rows = arguments.List("rows");
        // Checked before the stage and the window are made, so that a misspelt row fails at once
        // and not after minutes of play.
        foreach (string row in (rows ?? []).Except(s_rows))
            throw new ArgumentException($"There is no shot {row}, but {string.Join(", ", s_rows)}.");
        using var stage = new BattleStage(width, height);
        using var window = new SdlWindow("Shots", width, height, isOffscreen: true);
        Application.Machine = window;
        // An upper bound, since the specials take a row for each hero: all ten rows with two
        // heroes need 11 and get 12. Saving the sheet cuts off the rows at the end that stayed
        // empty.
        int count = arenas.Length * ((rows ?? s_rows).Length + Math.Max(heroes.Length, 1));
        using var sheet = new StripSheet(count, new SKRect(0, 0, width, height), new GlPainter(window.Gl),
            arguments.Number("cell", StripSheet.CellWidth));
        stage.Start(new DirectBattle(1));
        var verb = new ShotVerb(stage, sheet, rows);
        foreach (string arena in arenas)
        {
            // A wait that runs out or a step that fails costs only the rest of this arena. An
            // unknown hero or arena throws an ArgumentException, which is not caught here and ends
            // the run.
            try { verb.Play(arena, heroes, arguments.Number("team", 0), arguments.Number("seed", 1)); }
            catch (Exception e) when (e is TimeoutException or InvalidOperationException) { Console.Error.WriteLine(e.Message); }
            // Fills up a row that was broken off, so that the next arena starts at the left; after
            // a full row it changes nothing.
            sheet.EndRow();
        }
        sheet.Save(arguments.Text("out") ?? "shots.png");
        Application.Machine = new NoMachine();
    }

    private static int IdOf(string hero) =>
        KyMasterDataHero.GetRecordByShortName(hero)?.id ?? throw new ArgumentException($"There is no hero {hero}.");

    private bool Wants(string row) => wanted is null || wanted.Contains(row);

    /// <summary>An online battle whose host is the only person in it.</summary>
    /// <param name="arena">or a stage of pieces</param>
    /// <param name="teamSize">0: the arena's own</param>
    private void Play(string arena, string[] heroes, int teamSize, int seed)
    {
        _arena = arena;
        KyMasterDataArenaStageInfoRecord? info = KyMasterDataArenaStageInfo.Instance.GetRecordList().Find(row => row.file == arena);
        // The team size asked for comes first, then the arena's own, then 3 for a stage that has
        // no record.
        int size = teamSize > 0 ? teamSize : info?.team_members ?? UsualTeam;
        (KyStageMakerStageSaveData, int)? built =
            info is null ? BuiltStages.Find(arena) ?? throw new ArgumentException($"There is no arena {arena}.") : null;
        // Heroes asked for stand first, so the first of them is the player's own. With gu00 and
        // teams of three the cast is gu00, an00, du00 against he00, sp00, mc00.
        string[] cast = [.. heroes.Concat(s_usual.Except(heroes)).Take(2 * size)];
        Enter(info?.id ?? 0, built, cast, size, seed);
        Film("flight", static () => KyBattleController.GetCameraMode() == EBattleCameraMode.Stage && KySceneManager.Instance.IsOpened(),
            1, 25, 50, 75, 100, 125, 150, 175);
        Film("blue", () => stage.Manager.IsPlayTeamCameraBlue, 2, 12, 25, 38, 49, 52, 75, 104);
        Film("red", () => stage.Manager.IsPlayTeamCameraRed, 2, 12, 25, 38, 49, 52, 75, 104);
        Film("start", () => stage.Manager.IsCountdown || stage.Manager.IsGameStarted, 2, 20, 40, 60, 80, 100, 120, 145);
        // Needed although the row before waits too: that row may be unwanted, and the shots below
        // need a battle that runs.
        stage.Until(() => stage.Manager.IsGameStarted, "the battle has started", Longest);
        Rest();
        // The heroes asked for are the first of the cast; if there are none, only the cast's first
        // hero shows its special.
        foreach (string hero in cast.Take(Math.Max(heroes.Length, 1)))
            if (Wants("special")) FilmSpecial(stage.Heroes.Find(control => control.HeroReal.HeroRecordLink.file == hero)!);
        if (Wants("fall")) FilmFall();
        if (Wants("map")) FilmMap();
        // Brings about the end of the battle. It is done even if the finish is not wanted, because
        // the winners and the table come after it.
        stage.Capture(EGroupId.Blue, stage.Lands);
        Film("finish", static () => true, 2, 12, 24, 36, 50, 65, 80, 100);
        Film("winners", () => stage.Manager.IsGameResultCutting, 2, 20, 45, 75, 100, 130, 180, 230);
        if (Wants("table")) FilmTable();
    }

    private void Enter(int stageId, (KyStageMakerStageSaveData, int)? built, string[] cast, int size, int seed)
    {
        // Places are dealt out team by team. With teams of three, place 4 becomes player 5, the
        // second of group 2; only place 0 is a person.
        List<Player> players = [.. cast.Select((hero, place) => new Player
        {
            user = new User { userId = 100 + place, name = hero },
            playerIndex = place + 1,
            groupId = place / size + 1,
            groupIndex = place % size + 1,
            heroInfo = new HeroInfo { heroId = IdOf(hero) },
            isBot = place > 0,
        })];
        string room = $"{_arena}-{seed}";
        // Seeded before the battle opens, so that its draws start from the seed given.
        Randoms.Seed(seed);
        new HostedBattle(common.BattleType.BATTLE_TYPE_RANKING, stageId, players) { RoomId = room, Built = built }.Open(stage);
        Record(room, stageId, players);
        KyGameStatus.Instance.customRule!.teamMembers = size;
    }

    /// <summary>Without this the server takes no report of its end.</summary>
    private void Record(string room, int stageId, List<Player> players)
    {
        // Kept in the field as well, because the table's replay is started from this record.
        _record = new BattleReplayInfo { battleId = room, stageId = stageId, battleType = common.BattleType.BATTLE_TYPE_RANKING };
        _record.players.AddRange(players.Select(static player => new BattleReplayPlayer
        {
            userId = player.user!.userId,
            name = player.user.name,
            heroId = player.heroInfo!.heroId,
            groupId = player.groupId,
            groupIndex = player.groupIndex,
            playerIndex = player.playerIndex,
            isCpu = player.isBot,
        }));
        using var store = new Store(new GameServerSettings(new ServerAddresses("", 0), Application.DataFolder).DataFile);
        BattleReplayPlayer own = _record.players[0];
        store.Battles.Put(new BattleRecord(_record, Winner: null));
        // Only the host gets a seat, as all others are bots.
        store.Battles.Put(new BattleSeat(room, own.userId, 0, _record.battleType, own.groupId, own.heroId) { State = SeatState.Playing });
    }

    private void Open(Action enter)
    {
        KyBattleManagerBase former = stage.Manager;
        enter();
        // The local never changes, so for a living manager the first test can turn true only
        // through the engine's own ==, which takes a destroyed object for null. Without it the old
        // battle would pass for the new one.
        stage.Until(() => former == null && KyBattleManagerSwitcher.battleManager != null, "the battle scene is open", Longest);
    }

    /// <summary>
    /// Stops the heroes from moving and attacking by themselves, which would spoil the places and
    /// shots that follow.
    /// </summary>
    private void Rest()
    {
        foreach (KyBattleHeroControl hero in stage.Heroes)
        {
            hero.SetIsBattleHeroAiEnable(false);
            hero.Attacks.Allow(false);
        }
        stage.Step(30);
    }

    /// <summary>Before an enemy, on open ground near the own home; all others stand aside.</summary>
    private void FilmSpecial(KyBattleHeroControl hero)
    {
        Transform start = KyBattleController.GetRespawnPoint((int)EGroupId.Blue, 1)!;
        // The height is taken out, so that distances along this direction stay level. The cross
        // product of up and ahead is a sideways direction, also of length 1.
        Vector3 ahead = (start.Forward with { Y = 0 }).Normalized(), aside = Vector3.Cross(Vector3.UnitY, ahead);
        KyBattleHeroControl foe = stage.Heroes.Find(other => other.Hero.GroupId != hero.Hero.GroupId)!;
        Vector3 place = start.Position + ahead * 8;
        // The others stand in a line across the start, 2 apart: six heroes get the offsets -5, -3,
        // -1, 1, 3 and 5, and those of the two in the shot stay empty.
        foreach ((int i, KyBattleHeroControl other) in stage.Heroes.Index())
            if (other != hero && other != foe) Put(other, start.Position + aside * (i * 2 - 5), ahead);
        Put(hero, place, ahead);
        Put(foe, place + ahead * 5, -ahead);
        KyBattleController.SetPlayerCamera(hero);
        stage.Step(45);
        // A special needs a full gauge; the two frames after it pass before the attack is tried.
        hero.BattlePlayer.m_battlePlayerSkillGauge.SetCurrentValue(KyBattlePlayerSkillGauge.MaxValue);
        stage.Step(2);
        // A special that fails to begin is only reported; its row is drawn all the same, so the
        // rows below keep their places.
        if (!hero.SpecialAttackLocal()) Console.WriteLine($"{_arena}: {hero.Name} began no special");
        Draw($"special {hero.HeroReal.HeroRecordLink.file}", [4, 10, 17, 24, 30, 45, 75, 105]);
        stage.Step(150);
        KyBattleController.SetPlayerCamera(stage.Own);
    }

    private static void Put(KyBattleHeroControl hero, Vector3 wish, Vector3 facing)
    {
        // Takes walkable ground within 6 of the wish and stands the hero slightly above it; where
        // there is none, the wish itself is used.
        Vector3 place = NavMesh.SamplePosition(wish, out Vector3 ground, 6) ? ground + Vector3.UnitY * 0.1f : wish;
        hero.Warp(place, Maths.LookRotation(facing), true);
    }

    private void FilmFall()
    {
        stage.Step(30);
        stage.KnockOut(stage.Own, stage.Enemies[0]);
        Draw("fall", [2, 15, 30, 50, 75, 105, 140, 180]);
        // The rows that follow start with the own hero alive again.
        stage.Until(() => !stage.Own.IsDead, "the fallen is back", Longest);
        stage.Step(60);
    }

    private void FilmMap()
    {
        // No key-up comes until the pictures are taken, so the key counts as held through all of
        // them. Six pictures here and two after letting go fill the row of eight.
        Press(true);
        Draw("map", [3, 10, 20, 45, 90, 120]);
        Press(false);
        Draw("map let go", [3, 30]);

        static void Press(bool isDown) => Input.Feed(new InputEvent(isDown ? InputKind.KeyDown : InputKind.KeyUp, Code: (int)Key.V));
    }

    /// <summary>The recording of the battle that has just ended.</summary>
    private void FilmTable()
    {
        stage.Until(() => stage.Relay.EndOf(_record.battleId) is not null, "the relay has the end", Longest);
        stage.Step(900);                                // until the recording is closed
        stage.Servers.Replays.Flush();
        byte[] told = VdxSerializer.Encode(_record);
        // The replay opens a battle scene of its own, so it has to wait until the manager of the
        // finished battle is gone.
        Open(() => WatchedGame.Replay(told, isOnTable: true));
        stage.Until(static () => KyBattleController.GetCameraMode() == EBattleCameraMode.AR
            && KyBattleGuiBattleWatchAr.Instance.SettingPanelStartButton.Interactable, "the stage stands on the table", Longest);
        // Two pictures before the start button is pressed and six after it, whose frames are
        // counted anew, make up one row.
        Draw("table", [2, 30]);
        KyBattleGuiBattleWatchAr.Instance.SettingPanelStartButton.Click.Raise();
        Draw("table", [30, 75, 120, 180, 240, 330]);
    }

    private void Film(string row, Func<bool> begins, params int[] frames)
    {
        // Leaves before the wait, so an unwanted row costs no frames.
        if (!Wants(row)) return;
        stage.Until(begins, row, Longest);
        Draw(row, frames);
        sheet.EndRow();
    }

    /// <summary>
    /// The frame numbers must rise, counted from the call. For 2 and 12 it steps 1 frame and draws
    /// the 2nd, then steps 9 and draws the 12th. The sheet sets its painter only around the single
    /// step it is given, so the frames between are not painted by it.
    /// </summary>
    private void Draw(string name, int[] frames)
    {
        int frame = 0;
        foreach (int next in frames)
        {
            stage.Step(next - frame - 1);
            frame = next;
            sheet.Add($"{_arena} {name} {frame}", () => stage.Step(1));
        }
    }
}
