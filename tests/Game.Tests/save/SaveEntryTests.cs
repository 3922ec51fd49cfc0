/*
 * Checks KySave entry by entry against a save folder that is new for each test. Entries lists
 * plain values whose Save and Load methods are found by reflection, and Records lists objects that
 * are stored as JSON text; each list feeds one test that takes an entry through missing, good,
 * spoiled and unwritable states. The remaining tests cover entries of the wrong type, wrapped
 * collections and tagged keys. SaveFolder brings about the locks, the damage and the refused
 * writes, and KySave.Store is used to look at what was really stored.
 */
using System.Reflection;

namespace Game.Tests;

/// <summary>Keys and defaults of the entries, and what a damaged entry or a failing disk does to them.</summary>
public sealed class SaveEntryTests
{
    private const string Sound = """{"m_SE":{"Level":10},"m_BGM":{"Level":10},"m_Voice":{"Level":10},"m_SystemVoice":{"Level":10}}""";
    private SaveFolder _folder = null!;

    /// <summary>What follows Save and Load in the operations' names, the key, the default, and another value.</summary>
    private static IEnumerable<TestCaseData> Entries()
    {
        string[] off =
        [
            "IsCameraReverseLR", "IsMinimapRotate", "IsVisibleFriend", "IsChatWindowLayoutLeft", "IsZoomMapTranslucentBG", "IsVibrateOnBattleStart", "DistributorMode",
            "IsBottomMenuLayoutReverse", "StageMakerIsCameraReverseLR", "StageMakerIsMinimapRotate", "IsSlowDownload",
        ];
        string[] on = ["IsCameraAutoReset", "StageMakerIsCameraAutoReset", "StageMakerIsShowStagePreviewInList"];
        string[] zero = ["VandrixOffset", "TopMenuOffset", "BottomMenuOffset", "BannerNotificationOffset", "CameraAutoSwitching",
            "StageMakerBottomMenuOffsetLevel"];
        // A key is given where it differs from the name, as GraphicLevel is stored under
        // QuarityLevel. isKept marks the entries whose damaged file stays after a read.
        return
        [
            .. off.Select(static name => Entry(name, false, true)), .. on.Select(static name => Entry(name, true, false)), .. zero.Select(static name => Entry(name, 0, 3)),
            Entry("GraphicLevel", 2, 5, "QuarityLevel"), Entry("TurnAroundSpeed", 5, 1), Entry("StageMakerTurnAroundSpeed", 5, 1), Entry("PerformanceScore", -1f, 0.5f),
            Entry("BattleIsMostRankUp", false, true, "IsMostRankUp"), Entry("SuspendBattleType", common.BattleType.BATTLE_TYPE_ENJOY,
                common.BattleType.BATTLE_TYPE_RANKING),
            Entry("UserSno", null, "ABCDEFG", "USER_SNO"), Entry("HomeCompeCreateSettings", "", "{}"), Entry("StageMakerEditDeviceId", null, "here"),
            Entry("HomeNewCardId", new List<int>(), new List<int> { 3, 1 }),
            Entry("StageMakerBattleStageIdList", new List<int>(), new List<int> { 9 }),
            Entry("LoveVandrixFlagList", new List<string>(), new List<string> { "met" }),
            Entry("HomeCompeMatchingCount", new Dictionary<int, int>(), new Dictionary<int, int> { [4] = 2 }),
            Entry("StageMakerLastPostDate", new Dictionary<string, int>(), new Dictionary<string, int> { ["a"] = 2 }),
            Entry("IsShowGameCenterLogin", false, true, "GoogleLogin", isKept: true),
            Entry("BattleWatchUiState", -1, 2, "ESaveBattleWatch?tag=UiState", isKept: true), Entry("BattleWatchCameraMode", -1, 2,
                "ESaveBattleWatch?tag=CameraMode", isKept: true),
            Entry("BattleWatchGroupId", 1, 2, "ESaveBattleWatch?tag=GroupId", isKept: true), Entry("BattleWatchZoomMapEnable", false, true,
                "ESaveBattleWatch?tag=ZoomMapEnable", isKept: true),
        ];

        static TestCaseData Entry(string name, object? absent, object other, string? key = null, bool isKept = false) =>
            new TestCaseData(name, key ?? name, absent, other, isKept).SetArgDisplayNames(name);
    }

    [SetUp]
    public void Begin() => _folder = new SaveFolder();

    [TearDown]
    public void End() => _folder.Dispose();

    [TestCaseSource(nameof(Entries))]
    public void Entry_has_its_key_and_default_and_is_lost_only_to_damage(string name, string key, object? absent, object other, bool isKept)
    {
        // SaveGraphicLevel and LoadGraphicLevel belong to the name GraphicLevel. A method that is
        // renamed or not public gives null here and fails the test at its first call.
        MethodInfo save = typeof(KySave).GetMethod("Save" + name)!, load = typeof(KySave).GetMethod("Load" + name)!;
        Assert.That(load.Invoke(null, null), Is.EqualTo(absent));
        Assert.That(KySave.Store.Exists(key), Is.False, "a read writes nothing");
        Assert.That(save.Invoke(null, [other]), Is.True);
        // A file that cannot be opened gives the default but must not be deleted: the next line
        // reads the value again.
        using (SaveFolder.Lock(key)) Assert.That(load.Invoke(null, null), Is.EqualTo(absent));
        Assert.That(load.Invoke(null, null), Is.EqualTo(other));

        SaveFolder.Damage(key);
        Assert.That(load.Invoke(null, null), Is.EqualTo(absent));
        // Damage is final, unlike a lock: GraphicLevel falls back to 2 and its file is gone, while
        // BattleWatchGroupId falls back to 1 and its file stays.
        Assert.That(KySave.Store.Exists(key), Is.EqualTo(isKept));
        // Works with or without a file, as the entry may just have been deleted. The save must
        // answer false and not throw.
        _folder.RefuseWrites(key);
        Assert.That(save.Invoke(null, [other]), Is.False);
    }

    [Test]
    public void Entry_of_another_kind_gives_the_error_value_once()
    {
        // 0 is for a missing entry and -1 for one that holds another type.
        int Followers() => KySave.LoadHomeValue(ESaveId.HomePreFolowerNum, 0, -1);
        Assert.That(Followers(), Is.Zero);
        KySave.SaveHomeValue(ESaveId.HomePreFolowerNum, "many");
        // The parts of a tuple are read from left to right: the first read meets the text and
        // gives -1, the second finds no entry and gives 0, so the first has removed it.
        Assert.That((Followers(), Followers()), Is.EqualTo((-1, 0)));
        KySave.SaveHomeValue(ESaveId.HomeBrowsedTermVersion, 1);
        Assert.That((KySave.LoadHomeBrowsedTermVersion(), KySave.LoadHomeBrowsedTermVersion()), Is.EqualTo(("", (string?)null)));
        KySave.SaveHomeValue(ESaveId.HomeUnreadHighlight, 1);
        // The list is loaded before the existence is asked, so false shows that the failed load
        // removed the entry.
        Assert.That((KySave.LoadHomeValues<int>(ESaveId.HomeUnreadHighlight).Count, KySave.ExistsHome(ESaveId.HomeUnreadHighlight)),
            Is.EqualTo((0, false)));
    }

    [Test]
    public void Wrappers_come_back_from_inside_collections_and_are_saved_as_what_they_hold()
    {
        // Filled, empty and without an array: the three must stay apart, and null must not come
        // back as an empty array.
        KySave.SaveHomeValues(ESaveId.HomeBattleRegulationCustom,
            [ArrayByteWrapper.Create([1, 2, 3]), ArrayByteWrapper.Create([]), new ArrayByteWrapper()]);
        Assert.That(KySave.LoadHomeValues<ArrayByteWrapper>(ESaveId.HomeBattleRegulationCustom).Select(static one => one.array),
            Is.EqualTo(new byte[]?[] { [1, 2, 3], [], null }));
        KySave.SaveHomeCompeMuteChat(new() { [7] = ListIntWrapper.Create([4, 5]) });
        Assert.That(KySave.LoadHomeCompeMuteChat()[7].Data, Is.EqualTo(new[] { 4, 5 }));
        Assert.That(KySave.LoadHomeCompeCreatePrizeList(), Is.Null);
        KySave.SaveHomeCompeCreatePrizeList(ArrayByteWrapper.Create([9]));
        // Read without the wrapper, because the entry holds the bare bytes.
        Assert.That(KySave.Store.Load<byte[]>("HomeCompeCreatePrizeList"), Is.EqualTo(new byte[] { 9 }));
        KySave.SaveHomeCompeCreatePrizeList(null!);
        Assert.That(KySave.LoadHomeCompeCreatePrizeList(), Is.Null);
    }

    [Test]
    public void Tagged_entry_has_no_default()
    {
        Assert.Throws<KeyNotFoundException>(static () => KySave.Load<int>(ESaveMGZaveVurade.RankingCount));
        // The number follows the tag with nothing between, so the minus in RankingScore-3 is its
        // sign. Without the number it is another entry, which does not exist.
        KySave.Save(ESaveMGZaveVurade.RankingScore, -3, 120);
        Assert.That(KySave.Store.Load<int>("ESaveMGZaveVurade?tag=RankingScore-3"), Is.EqualTo(120));
        Assert.That((KySave.Load<int, int>(ESaveMGZaveVurade.RankingScore, -3), KySave.Exists(ESaveMGZaveVurade.RankingScore)),
            Is.EqualTo((120, false)));
    }

    /// <summary>The key, a record as text, the fresh one, and how to load the record and save it again.</summary>
    private static IEnumerable<TestCaseData> Records()
    {
        // Only m_BGM is followed by a name in m_V, so its level alone becomes 3 and the others
        // stay 10.
        yield return Record("SoundSetting", Sound.Replace("10},\"m_V", "3},\"m_V", StringComparison.Ordinal), Sound,
            KySave.LoadSoundSetting, KySave.SaveSoundSetting, keepsDamaged: false, keepsOld: true);
        // 5000000000 is above the largest int, 2147483647, so dateTime needs more than 32 bits.
        yield return Record("HomeLastCheckDateEmergencyMessage", """{"messageId":4,"repeats":true,"dateTime":5000000000}""", """{"messageId":0,"repeats":false,"dateTime":0}""",
            KySave.LoadEmergencyMessageInfo, KySave.SaveEmergencyMessageInfo, keepsDamaged: true, keepsOld: false);
        yield return Record("MiniGameDizeZiverScoreList", """{"scoreDataList":[{"MusicId":1,"Difficulty":"hard","Score":900,"Cleared":true}]}""", """{"scoreDataList":[]}""",
            KySave.LoadMiniGameDizeZiverScore, KySave.SaveMiniGameDizeZiverScore, keepsDamaged: true, keepsOld: true);
        yield return Record("TimeoutLogSessions", """{"m_Sessions":[{"ErrorDate":1,"ProtocolId":2,"ExtraInfoJson":"{}","HostName":"h"}]}""", """{"m_Sessions":[]}""",
            KySave.LoadTimeoutSession, KySave.SaveTimeoutSessions, keepsDamaged: false, keepsOld: false);

        // Hides the record's type behind object, so that one test serves every record; save casts
        // back.
        static TestCaseData Record<T>(string key, string text, string fresh, Func<T> load, Func<T, bool> save, bool keepsDamaged, bool keepsOld) where T : notnull =>
            new TestCaseData(key, text, fresh, () => (object)load(), (object record) => save((T)record), keepsDamaged, keepsOld).SetArgDisplayNames(key);
    }

    [TestCaseSource(nameof(Records))]
    public void Record_is_kept_as_its_text(string key, string text, string fresh, Func<object> load, Func<object, bool> save,
        bool keepsDamaged, bool keepsOld)
    {
        Assert.That(ObjectJson.Write(load()), Is.EqualTo(fresh));
        KySave.Store.Save(key, text);
        object record = load();
        // An intact entry whose text is no record, unlike Damage, which spoils the file.
        KySave.Store.Save(key, "no JSON");
        Assert.That((ObjectJson.Write(load()), KySave.Store.Exists(key)), Is.EqualTo((fresh, keepsDamaged)));

        // A fresh record, taken before the good one is saved, so that the refused save has
        // something different to write.
        object other = load();
        Assert.That((save(record), KySave.Store.Load<string>(key)), Is.EqualTo((true, text)));
        _folder.RefuseWrites(key);
        // The refused save answers false. With keepsOld the earlier text is still loaded,
        // otherwise a fresh record.
        Assert.That((save(other), ObjectJson.Write(load())), Is.EqualTo((false, keepsOld ? text : fresh)));
    }
}
