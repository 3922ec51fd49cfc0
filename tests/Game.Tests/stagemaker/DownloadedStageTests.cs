using System.Text;
using Engine;
using Vandrix;
using WebRequest = Engine.WebRequest;

namespace Game.Tests;

/// <summary>What other players have published, as a server hands it out: it is played only if it is whole and keeps to the rules.</summary>
internal sealed class DownloadedStageTests
{
    private const int Land = (int)MASTER_STAGEMAKER_ID.ITEM_PORTAL_A, Blue = (int)MASTER_STAGEMAKER_ID.ITEM_RESPAWN_BLUE,
        Red = (int)MASTER_STAGEMAKER_ID.ITEM_RESPAWN_RED;

    private BattleStage _stage = null!;
    private IWebTransport _servers = null!;
    private byte[] _file = [];
    private int _id = 1000;

    [OneTimeSetUp]
    public void Begin()
    {
        _stage = WorkshopStage.Enter();
        _servers = WebRequest.Transport;
        WebRequest.Transport = new FileServer(() => _file);
        KyGameStatus.Instance.WebViewUrl = "https://stages.test";
    }

    [OneTimeTearDown]
    public void End()
    {
        WebRequest.Transport = _servers;
        _stage.Dispose();
    }

    [Test]
    public void A_stage_that_keeps_to_the_rules_is_played()
    {
        (KyStageMakerStageSaveData? stage, string error) = Fetch(Pack(Stage((Blue, 0), (Red, 20), (Land, 40), (1, 60))));
        Assert.That((stage?.stageItem.Length, error), Is.EqualTo((4, "")));
    }

    [TestCase("noise", TEXT_ID_STAGEMAKER.TX_STAGEMAKER_DIALOG_FAILED_GET_STAGE_DATA)]
    [TestCase("cut off", TEXT_ID_STAGEMAKER.TX_STAGEMAKER_DIALOG_FAILED_GET_STAGE_DATA)]
    [TestCase("unpacks without end", TEXT_ID_STAGEMAKER.TX_STAGEMAKER_DIALOG_FAILED_GET_STAGE_DATA)]
    [TestCase("no stage", TEXT_ID_STAGEMAKER.TX_STAGEMAKER_DIALOG_STAGE_DATA_IS_NULL)]
    [TestCase("turned as nothing can be", TEXT_ID_STAGEMAKER.TX_STAGEMAKER_DIALOG_STAGE_DATA_IS_NULL)]
    [TestCase("a piece that nobody has", TEXT_ID_STAGEMAKER.TX_STAGEMAKER_DIALOG_FAILED_STAGE_DATA_CHECK)]
    [TestCase("too far out", TEXT_ID_STAGEMAKER.TX_STAGEMAKER_DIALOG_FAILED_STAGE_DATA_CHECK)]
    [TestCase("too many pieces", TEXT_ID_STAGEMAKER.TX_STAGEMAKER_DIALOG_FAILED_STAGE_DATA_CHECK)]
    public void Anything_else_is_refused_with_a_word_to_the_player(string what, TEXT_ID_STAGEMAKER told)
    {
        (int, int)[] playable = [(Blue, 0), (Red, 20), (Land, 40)];
        byte[] good = Pack(Stage(playable));
        KyStageMakerStageSaveData turned = Stage(playable);
        turned.stageItem[0].dir = -3;
        byte[] file = what switch
        {
            "noise" => [.. Enumerable.Range(0, 4096).Select(static i => (byte)(i * 37))],
            "cut off" => good[..^40],
            "unpacks without end" => KyStageMakerUtility.EncryptAndCompress(new byte[64 << 20])!,
            "no stage" => KyStageMakerUtility.EncryptAndCompress(Encoding.ASCII.GetBytes("[1,2,3]"))!,
            "turned as nothing can be" => Pack(turned),
            "a piece that nobody has" => Pack(Stage([.. playable, (12345, 60)])),
            "too far out" => Pack(Stage([.. playable, (1, 101)])),
            _ => Pack(Stage([.. playable, .. Enumerable.Repeat((1, 60), 20_000)])),
        };
        (KyStageMakerStageSaveData? stage, string error) = Fetch(file);
        Assert.That((stage, error), Is.EqualTo(((KyStageMakerStageSaveData?)null, KyMasterDataText.GetText(told))));
        Assert.That(KyStageMakerBattleStageDataManager.Instance.Exists(_id), Is.False, "it is not kept either");
    }

    /// <summary>Each server numbers its own stages.</summary>
    [Test]
    public void A_stage_of_the_same_number_on_another_server_is_not_taken_for_the_one_that_is_kept()
    {
        _id++;
        byte[] own = Pack(Stage((Blue, 0), (Red, 20), (Land, 40))), other = Pack(Stage((Blue, 0), (Red, 20), (Land, 40), (1, 60)));
        Assert.That(new[] { own, own, other }.Select(file => FetchNumbered(_id, file)), Is.EqualTo(new[] { 3, 3, 4 }));
    }

    private int FetchNumbered(int id, byte[] file)
    {
        _file = file;
        string crc = KyStageMakerUtility.ByteArrayToMd5String(file);
        KyStageMakerStageSaveData? stage = null;
        KyStageMakerBattleStageDataManager.Instance.LoadStageDataAsync(id, crc, isCheckCanPublish: true)
            .Subscribe(found => stage = found);
        _stage.Until(() => stage is not null, "the stage is there");
        return stage!.stageItem.Length;
    }

    /// <summary>Twenty kilobytes can unpack to 500 MB, and a list shows many.</summary>
    [TestCase(900, 180, true)]
    [TestCase(8192, 256, false)]
    public void A_picture_that_is_too_large_for_lists_gives_way_to_that_of_stages_without_one(int width, int height, bool isShown)
    {
        _file = KyStageMakerUtility.Encrypt(new Texture2D(width, height).EncodeJpg())!;
        RawImage image = new SceneObject("Picture").AddComponent<RawImage>();
        KyStageMakerPublishStageBannerLoader.Instance.LoadAndApplyTexture(image, ++_id, isForceDisplay: true, null);
        _stage.Until(() => image.Texture != null, "a picture is there");
        Texture2D? standIn = null;
        StageBanners.LoadFallback().Subscribe(picture => standIn = (Texture2D)picture);
        _stage.Until(() => standIn != null, "the other picture is there");
        Assert.That(image.Texture == standIn, Is.EqualTo(!isShown));
    }

    private static KyStageMakerStageSaveData Stage(params (int Id, int Place)[] pieces) => new()
    {
        stageItem = [.. pieces.Select(static piece => new KyStageMakerStageSaveData_StageItem { stageItemMastId = piece.Id, gpos = new GridPos(0, 0, piece.Place) })],
    };

    private static byte[] Pack(KyStageMakerStageSaveData stage) =>
        KyStageMakerUtility.EncryptAndCompress(KyStageMakerUtility.StageSaveDataToByteArray(stage))!;

    private (KyStageMakerStageSaveData? Stage, string Error) Fetch(byte[] file)
    {
        _file = file;
        KyStageMakerStageSaveData? stage = null;
        string error = "";
        KyStageMakerBattleStageDataManager.Instance.LoadStageDataAsync(++_id, "", isCheckCanPublish: true)
            .Subscribe(found => stage = found, failure => error = failure.Message);
        _stage.Until(() => stage is not null || error.Length > 0, "the stage is there, or refused");
        return (stage, error);
    }

    private sealed class FileServer(Func<byte[]> file) : IWebTransport
    {
        public void Send(WebRequest request) => request.Answer(200, file());
    }
}
