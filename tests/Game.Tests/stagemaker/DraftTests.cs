using common;
using httpmessage;
using message;
using Network.Http;
using Network.WebSocket;
using Protocol;

namespace Game.Tests;

/// <summary>The drafts of a player who builds on two devices.</summary>
public sealed class DraftTests
{
    private const string OtherDevice = "0123456789abcdef0123456789abcdef";

    private Collector _player = null!;

    private static KyStageMakerDataHolder Holder => KyStageMakerDataHolder.Instance;

    [SetUp]
    public void Begin()
    {
        _player = new Collector();
        Main.CacheData.ObservableMasterData.LoadText(TEXT_GROUP_INDEX.STAGEMAKER).Subscribe();
        EngineObject.Copy(Resources.Load<SceneObject>("workshop/Drafts")!);
        _player.Walk("wait 5");
    }

    [TearDown]
    public void End() => _player.Dispose();

    private static StageMakerClientStageInfo Draft(string name, int slot, int pieces) => new()
    {
        editNo = slot,
        stageInfo = new StageMakerStageInfo { stageName = name, baseStageId = 1 },
        stageData = KyStageMakerUtility.StageSaveDataToByteArray(new KyStageMakerStageSaveData
        {
            stageItem =
                [.. Enumerable.Range(1, pieces).Select(static id => new KyStageMakerStageSaveData_StageItem { stageItemUniqueId = id })],
        }),
    };

    /// <summary>As a list of drafts shows them: their names and how much has been built.</summary>
    private static string[] Show(IEnumerable<StageMakerClientStageInfo> drafts) =>
    [
        .. drafts.OrderBy(static draft => draft.editNo).Select(static draft =>
            $"{draft.editNo} {draft.stageInfo!.stageName} {KyStageMakerUtility.ByteArrayToStageSaveData(draft.stageData)!.stageItem.Length}"
            + string.Concat(draft.stageInfo.tags.Select(static tag => $" #{tag}"))),
    ];

    private static string[] Here() => Show(Holder.LoadLocalEditStageInfo());

    private string[] OnServer()
    {
        List<EditCustomStageInfo> drafts = Ask(new ReqGetEditCustomStageList()).editCustomStageInfos;
        return Show(drafts.ConvertAll(draft =>
        {
            StageMakerClientStageInfo whole = draft.ToClientStageInfo()!;
            byte[]? packed = Ask(new ReqGetEditCustomStageData { editNo = draft.editNo }).editCustomStageData;
            whole.stageData = KyStageMakerUtility.DecryptAndDecompress(packed);
            return whole;
        }));
    }

    private T Ask<T>(IRequest<packet.Rpc, T> request) where T : Record
    {
        T? answer = null;
        ObservableSocket.Request(request).Subscribe(got => answer = got);
        _player.World.Until(() => answer is not null, "the server answers");
        return answer!;
    }

    /// <returns>whether it went well; null until that is known</returns>
    private static Func<bool?> Follow<T>(IObservable<T> work)
    {
        bool? isDone = null;
        work.Subscribe(_ => isDone = true, _ => isDone = false);
        return () => isDone;
    }

    private void Save(params StageMakerClientStageInfo[] drafts)
    {
        foreach (StageMakerClientStageInfo draft in drafts)
        {
            Func<bool?> save = Follow(Holder.SaveEditStageInfo(draft, false, false));
            _player.World.Until(() => save() is true, "the draft is saved");
        }
    }

    /// <summary>This device has two drafts, and then another one saves its own into the first place.</summary>
    private void BuildOnTwoDevices()
    {
        Save(Draft("Pier", 1, 3), Draft("Mill", 2, 4));
        StageMakerClientStageInfo other = Draft("Castle", 1, 9);
        other.stageInfo!.crc = KyStageMakerUtility.ByteArrayToMd5String(other.stageData!);
        Func<bool?> sent = Follow(ObservableHttp.Request(new ReqSaveEditCustomStage
        {
            editCustomStageInfo = other.ToEditStageInfo(),
            editCustomStageData = KyStageMakerUtility.EncryptAndCompress(other.stageData),
            stageMakerEditDeviceId = OtherDevice,
        }));
        _player.World.Until(() => sent() is true, "the other device has saved");
    }

    [TestCase("Ann", "Ann_")]
    [TestCase("Bartholomäus", "Bartholo_")]
    public void A_stage_without_a_name_gets_one_that_the_server_takes(string player, string expected)
    {
        Main.CacheData.ObservableUserData.User!.name = player;
        StageMakerClientStageInfo draft = Draft("", 1, 3), old = Draft("New builder_2612280618", 2, 3);
        Save(draft, old);
        Assert.That(draft.stageInfo!.stageName, Does.StartWith(expected).And.Length.EqualTo(expected.Length + "yyMMddHHmm".Length));
        Assert.That(old.stageInfo!.stageName, Has.Length.EqualTo(KyStageMakerDefine.STAGE_NAME_LENGTH_LIMIT));
    }

    [Test]
    public void What_is_changed_without_a_connection_reaches_the_server_at_the_next_visit()
    {
        Save(Draft("Pier", 1, 3), Draft("Mill", 2, 4), Draft("Tower", 3, 5), Draft("Yard", 4, 6));
        int today = ServerDateTime.ServerUnixTime;
        KyGameStatus.Instance.IsLocalSaveMode = true;
        ServerDateTime.SetServerUnixTime(today - 86400);        // this device's own clock is behind
        StageMakerClientStageInfo[] drafts = [.. Holder.LoadLocalEditStageInfo()];
        drafts[0].stageData = Draft("", 1, 7).stageData;
        drafts[1].stageInfo!.stageName = "Windmill";
        drafts[2].stageInfo!.tags.Add(12);
        Save(drafts[0], drafts[1], drafts[2]);
        Func<bool?> copy = Follow(Holder.CopyEditStageInfo(drafts[0], 4));
        _player.World.Until(() => copy() is true, "the copy is saved");
        _player.Walk("wait 15\ntap ButtonOk\nwait 15");

        KyGameStatus.Instance.IsLocalSaveMode = false;
        ServerDateTime.SetServerUnixTime(today);
        Func<bool?> load = Follow(Holder.LoadEditStageInfo());
        _player.World.Until(() => load() is true, "the server has been found");
        string[] built = ["1 Pier 7", "2 Windmill 4", "3 Tower 5 #12", "4 Pier 7"];
        Assert.That((Here(), OnServer()), Is.EqualTo((built, built)));
    }

    [Test]
    public void A_draft_that_the_server_refuses_stays_here_and_holds_up_no_other()
    {
        Save(Draft("Pier", 1, 3), Draft("Mill", 2, 4));
        KyGameStatus.Instance.IsLocalSaveMode = true;
        StageMakerClientStageInfo[] drafts = [.. Holder.LoadLocalEditStageInfo()];
        drafts[0].stageInfo!.stageComment = new string('a', KyStageMakerDefine.STAGE_COMMENT_LENGTH_LIMIT + 1);
        drafts[1].stageData = Draft("", 2, 7).stageData;
        Save(drafts);

        KyGameStatus.Instance.IsLocalSaveMode = false;
        Func<bool?> load = Follow(Holder.LoadEditStageInfo());
        _player.World.Until(() => load() is not null || ObservableHttp.Channel.Held is not null, "the server has refused one");
        if (ObservableHttp.Channel.Held is not null) ObservableHttp.CancelRetry();
        _player.World.Until(() => load() is not null, "the drafts are compared");
        Assert.That((load(), Here(), OnServer()), Is.EqualTo((true, new[] { "1 Pier 3", "2 Mill 7" }, new[] { "1 Pier 3", "2 Mill 7" })));
    }

    [Test]
    public void Only_what_was_built_without_an_account_is_left_to_the_next_player_of_this_device([Values] bool isOnline)
    {
        KyGameStatus.Instance.IsLocalSaveMode = !isOnline;
        Save(Draft("Pier", 1, 3));
        Assert.That(LeftToOthers(), Is.EqualTo(isOnline ? [] : new[] { "1 Pier 3" }));

        KyGameStatus.Instance.IsLocalSaveMode = false;
        Func<bool?> load = Follow(Holder.LoadEditStageInfo());
        _player.World.Until(() => load() is true, "the server has them");
        Assert.That(LeftToOthers(), Is.Empty);

        string[] LeftToOthers()
        {
            Func<bool?> change = Follow(KyStageMakerDataHolder.DeleteLocalDataOfOthers());
            _player.World.Until(() => change() is true, "the device has another player");
            return Here();
        }
    }

    [Test]
    public void Another_name_for_a_draft_leaves_the_unsaved_work_alone([Values] bool isOnline)
    {
        Save(Draft("Pier", 1, 3));
        KySave.SaveStageMakerEditStageData(Draft("Castle", 2, 9), KyStageMakerDefine.CONTINUE_DATA_EDIT_NO);
        KyGameStatus.Instance.IsLocalSaveMode = !isOnline;
        StageMakerClientStageInfo draft = Holder.LoadLocalEditStageInfo().Single();
        draft.stageInfo!.stageName = "Jetty";
        Save(draft);
        Assert.That(Here(), Is.EqualTo(new[] { "1 Jetty 3" }));
        Assert.That(Show([Holder.ContinueStageInfo!]), Is.EqualTo(new[] { "2 Castle 9" }));
    }

    [TestCase("tap ButtonOk", true, "1 Pier 3,2 Mill 4")]
    [TestCase("tap ButtonCancel", true, "1 Castle 9,2 Mill 4")]
    [TestCase("key Escape", false, "")]
    public void After_work_on_another_device_only_the_player_says_which_drafts_stay(string answer, bool isDecided, string left)
    {
        BuildOnTwoDevices();
        Func<bool?> load = Follow(Holder.LoadEditStageInfo());
        _player.Walk($"until @STAGEMAKER.TX_STAGEMAKER_DIALOG_SELECT_SERVER_OR_LOCAL\nwait 20\n{answer}\nwait 60");
        Assert.That(load(), Is.EqualTo(isDecided));
        string[] here = isDecided ? left.Split(',') : ["1 Pier 3", "2 Mill 4"], there = isDecided ? here : ["1 Castle 9", "2 Mill 4"];
        Assert.That((Here(), OnServer()), Is.EqualTo((here, there)));
    }
}
