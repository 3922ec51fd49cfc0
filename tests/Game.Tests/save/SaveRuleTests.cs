/*
 * Tests the entries of KySave that follow rules of their own: a battle flag held in memory, a
 * login type with a backup, guild dates that depend on the user, a list that grows and rankings
 * spread over several entries. Each test starts with an empty save and a forgotten battle flag.
 * Locks, damage and refused writes come from SaveFolder, and the outcome is read through KySave or
 * straight from its store. The flag and the user data are static, so End puts both back.
 */
using System.Reflection;
using common;
using Main.CacheData;

namespace Game.Tests;

/// <summary>The entries that do more than keep a value.</summary>
public sealed class SaveRuleTests
{
    private const string Login = "OrvLoginType", Backup = "OrvLoginTypeBackup";
    /// <summary>
    /// Stands in the login cases for a damaged file, where null is a missing one.
    /// </summary>
    private const int Damaged = -1;
    private SaveFolder _folder = null!;

    [SetUp]
    public void Begin()
    {
        _folder = new SaveFolder();
        StartAnotherRun();
    }

    [TearDown]
    public void End()
    {
        StartAnotherRun();
        ObservableUserData.Clear();
        _folder.Dispose();
    }

    /// <summary>
    /// KySave keeps the battle flag in private static fields. Marked as not loaded, it is read from
    /// the save again, as after a start. Renaming the fields breaks every test here.
    /// </summary>
    private static void StartAnotherRun()
    {
        typeof(KySave).GetField("_isSuspendBattleAndLost", BindingFlags.NonPublic | BindingFlags.Static)!.SetValue(null, true);
        typeof(KySave).GetField("_isSuspendBattleAndLostLoaded", BindingFlags.NonPublic | BindingFlags.Static)!.SetValue(null, false);
    }

    private static int? Stored(string key) => KySave.Store.Exists(key) ? KySave.Store.Load<int>(key) : null;

    [Test]
    public void Battle_that_was_left_is_known_in_the_next_run_until_it_is_reset()
    {
        Assert.That(KySave.LoadSuspendBattleAndLost());
        KySave.SaveSuspendBattleAndLost(false);
        KySave.SaveSuspendBattleType(BattleType.BATTLE_TYPE_CUSTOM);
        StartAnotherRun();
        Assert.That((KySave.LoadSuspendBattleAndLost(), KySave.LoadSuspendBattleType()),
            Is.EqualTo((false, BattleType.BATTLE_TYPE_CUSTOM)));
        // Takes back the battle type as well: the last assertion finds BATTLE_TYPE_ENJOY again.
        KySave.ResetSuspendBattleAndLost();
        Assert.That(KySave.LoadSuspendBattleAndLost());
        StartAnotherRun();
        Assert.That((KySave.LoadSuspendBattleAndLost(), KySave.LoadSuspendBattleType()), Is.EqualTo((true, BattleType.BATTLE_TYPE_ENJOY)));
    }

    [Test]
    public void Battle_flag_in_memory_counts_and_only_its_changes_are_written()
    {
        KySave.SaveSuspendBattleAndLost(false);
        // Removed behind the flag's back. Saving the same false again then writes nothing, as the
        // missing entry shows.
        KySave.DeleteHomeValue(ESaveId.IsSuspendBattleKill);
        KySave.SaveSuspendBattleAndLost(false);
        Assert.That((KySave.LoadSuspendBattleAndLost(), KySave.ExistsHome(ESaveId.IsSuspendBattleKill)), Is.EqualTo((false, false)));
    }

    [TestCase(1, 2, 1, 1, 2)]
    [TestCase(null, 2, 0, null, 2)]
    [TestCase(Damaged, 2, 2, 2, 2)]
    [TestCase(Damaged, Damaged, 0, null, null)]
    [TestCase(Damaged, null, 0, null, null)]
    public void Login_type_is_mended_from_its_backup_or_else_forgotten(int? main, int? backup, int loaded, int? mainAfter, int? backupAfter)
    {
        foreach ((string key, int? value) in new[] { (Login, main), (Backup, backup) })
        {
            if (value == Damaged) SaveFolder.Damage(key);
            else if (value is { } type) KySave.Store.Save(key, type);
        }
        // The load comes first in the tuple, so the other two parts show the entries after the
        // mending.
        Assert.That((KySave.LoadOrvLoginType(), Stored(Login), Stored(Backup)), Is.EqualTo((loaded, mainAfter, backupAfter)));
    }

    [Test]
    public void Failing_disk_never_makes_a_new_guest_of_a_linked_player()
    {
        KySave.SaveOrvLoginType(2);
        using (SaveFolder.Lock(Login))
        {
            Assert.That(KySave.LoadOrvLoginType(), Is.EqualTo(2));
            // No value is checked while both are locked, only that neither entry is lost.
            using (SaveFolder.Lock(Backup)) KySave.LoadOrvLoginType();
        }
        Assert.That((Stored(Login), Stored(Backup)), Is.EqualTo((2, 2)));

        SaveFolder.Damage(Login);
        using (SaveFolder.Lock(Backup)) KySave.LoadOrvLoginType();
        // The backup's 2 cannot be written into the main entry now, yet each load still has to
        // give it.
        _folder.RefuseWrites(Login);
        Assert.That((KySave.LoadOrvLoginType(), KySave.IsExistsOrvLoginType(), KySave.LoadOrvLoginType()), Is.EqualTo((2, true, 2)));
        // When the main entry cannot be written, the backup keeps its 2 and does not get ahead of
        // it.
        Assert.That((KySave.SaveOrvLoginType(1), Stored(Backup)), Is.EqualTo((false, 2)));
    }

    [Test]
    public void Dates_of_guilds_that_the_player_has_left_are_dropped()
    {
        var user = new structure.User();
        user.guildList.Add(new structure.Guild { guildId = 5, joinStatus = structure.Guild.JoinStatus.JOINED });
        user.guildList.Add(new structure.Guild { guildId = 9, joinStatus = structure.Guild.JoinStatus.JOIN_REQUEST });
        ObservableUserData.User = user;
        KySave.SaveHomeMap(ESaveId.HomeLastCheckDateGuildTimeLine, new Dictionary<int, int> { [5] = 100, [9] = 200, [11] = 300 });
        KySave.SaveHomeLastCheckDateGuildTimeLine(11, 400);
        // 9 goes because joining was only asked for. 11 stays though the user's list lacks it, as
        // it is the one being saved.
        Assert.That(KySave.LoadHomeLastCheckDateGuildTimeLineAll(), Is.EqualTo(new Dictionary<int, int> { [5] = 100, [11] = 400 }));
        Assert.That((KySave.LoadHomeLastCheckDateGuildTimeLine(5), KySave.LoadHomeLastCheckDateGuildTimeLine(9)), Is.EqualTo((100, 0)));
    }

    [Test]
    public void Shown_pop_ups_are_appended_and_outlast_a_failed_read()
    {
        foreach (int id in new[] { 7, 3, 7 }) KySave.SavePromotionalPopUpBillingedId(id);
        // A list that cannot be read is not taken for an empty one: saving 8 alone would lose 7,
        // 3, 7.
        using (SaveFolder.Lock("PromotionalPopUpBillingedIdList")) Assert.That(KySave.SavePromotionalPopUpBillingedId(8), Is.False);
        Assert.That(KySave.LoadPromotionalPopUpBillingedId()!.array, Is.EqualTo(new[] { 7, 3, 7 }));
        SaveFolder.Damage("PromotionalPopUpBillingedIdList");
        KySave.SavePromotionalPopUpBillingedId(8);
        Assert.That(KySave.LoadPromotionalPopUpBillingedId()!.array, Is.EqualTo(new[] { 8 }));
    }

    [Test]
    public void Ranking_is_as_long_as_its_count_says_or_as_can_be_read()
    {
        KySave.SaveZaveVuradeRanking([new() { score = 30 }, new() { score = 20 }, new() { score = 10 }]);
        // The shorter ranking must not show the old third score, 10, below its own two.
        KySave.SaveZaveVuradeRanking([new() { score = 50 }, new() { score = 40 }]);
        KySave.SaveMiniGameShootingRanking([3, 2, 1]);
        SaveFolder.Damage("ESaveMiniGameShooting?tag=RankingScore1");
        // Each score has its own entry, counted from 0. Entry 1 is damaged, so reading ends after
        // the 3 and does not go on to the 1.
        Assert.That(KySave.LoadMiniGameShootingRanking(), Is.EqualTo(new[] { 3 }));
        _folder.RefuseWrites("ESaveMiniGameShooting?tag=RankingScore1");
        Assert.That(KySave.SaveMiniGameShootingRanking([6, 5, 4]), Is.False);
        KySave.DeleteMiniGameShootingRanking();
        Assert.That(KySave.LoadMiniGameShootingRanking(), Is.Empty);
        Assert.That(KySave.LoadZaveVuradeRanking().Select(static work => work.score), Is.EqualTo(new[] { 50, 40 }));
    }
}
