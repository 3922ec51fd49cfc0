using common;
using httpmessage;
using message;
using packet;
using Servers.Game.Requests;
using Servers.Storage;
using Vandrix;
using static Servers.Game.Handler;

namespace Servers.Game.Stages;

/// <summary>The stages that a player is building. The server keeps what the player's devices send.</summary>
internal static class DraftRequests
{
    private const int DeviceIdLength = 32;

    public static Handler[] All { get; } =
    [
        ForPlayers<ReqSaveEditCustomStage, ResSaveEditCustomStage>(Save) with
        {
            Unpack = static request => StageReader.ReadBanner(((ReqSaveEditCustomStage)request).editCustomStageBanner),
        },
        ForPlayers<ReqRemoveEditCustomStage, ResRemoveEditCustomStage>(Remove),
        ForPlayers<ReqGetEditCustomStageList, ResGetEditCustomStageList>(GetList),
        ForPlayers<ReqGetEditCustomStageData, ResGetEditCustomStageData>(GetData),
        ForPlayers<ReqGetEditCustomStageBanner, ResGetEditCustomStageBanner>(GetBanner),
        ForPlayers<ReqUpdateStageMakerEditDeviceId, ResUpdateStageMakerEditDeviceId>(SetDevice),
    ];

    private static ResSaveEditCustomStage Save(Call call, ReqSaveEditCustomStage request)
    {
        EditCustomStageInfo draft = Refuse.UnlessThere(request.editCustomStageInfo);
        StageMakerStageInfo info = StageTexts.Clean(call, Refuse.UnlessThere(draft.stageInfo));
        KyMasterDataAllRecord slots = call.Tables.Parameter(vdx_Param_All_ID.STAGEMAKER_STAGE_SLOT_NUM);
        Refuse.Unless(draft.editNo >= 1 && draft.editNo <= (int)slots.param1 + (int)slots.param2);
        Refuse.Unless(call.Server.Allowances.Stages.TryTake(call.Player.Id), Result.ERROR_LIMITOVER);
        call.Store.StageDrafts.Put(call.Player.Id, draft.editNo, info, request.editCustomStageData, (byte[]?)call.Unpacked);
        NoteDevice(call, request.stageMakerEditDeviceId);
        return new ResSaveEditCustomStage();
    }

    private static ResRemoveEditCustomStage Remove(Call call, ReqRemoveEditCustomStage request)
    {
        call.Store.StageDrafts.Remove(call.Player.Id, request.editNo);
        return new ResRemoveEditCustomStage();
    }

    private static ResGetEditCustomStageList GetList(Call call, ReqGetEditCustomStageList request) =>
        new ResGetEditCustomStageList { stageMakerEditDeviceId = call.Store.StageDrafts.Device(call.Player.Id) }
            .With(static answer => answer.editCustomStageInfos, call.Store.StageDrafts.Of(call.Player.Id));

    private static ResGetEditCustomStageData GetData(Call call, ReqGetEditCustomStageData request) =>
        new() { editCustomStageData = call.Store.StageDrafts.Data(call.Player.Id, request.editNo) };

    private static ResGetEditCustomStageBanner GetBanner(Call call, ReqGetEditCustomStageBanner request) =>
        new() { editCustomStageBanner = call.Store.StageDrafts.Banner(call.Player.Id, request.editNo) };

    private static ResUpdateStageMakerEditDeviceId SetDevice(Call call, ReqUpdateStageMakerEditDeviceId request)
    {
        NoteDevice(call, request.stageMakerEditDeviceId);
        return new ResUpdateStageMakerEditDeviceId();
    }

    private static void NoteDevice(Call call, string device)
    {
        Refuse.Unless(device.Length == DeviceIdLength && device.All(char.IsAsciiHexDigitLower));
        call.Store.StageDrafts.SetDevice(call.Player.Id, device);
    }
}
