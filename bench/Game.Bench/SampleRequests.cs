/*
 * Builds requests that the game server can be asked, for measuring or trying them one after
 * another. The constructor asks the server through the client for ids that exist: followed users,
 * a competition, a guild, a stage, and a chat room that it creates. All then finds the request
 * types by reflection and returns a function for each, which builds the request only when called.
 * Types whose fields must agree are built by Special, the others by Fill, which takes its values
 * from ValueOf.
 */
using System.Reflection;
using common;
using httpmessage;
using message;
using Protocol;
using Servers.Game;
using Servers.Game.Requests;

namespace Game.Bench;

/// <summary>
/// A request of each kind that the game server knows. Its fields are filled by their names, with what the player really has.
/// </summary>
internal sealed class SampleRequests
{
    private const int Many = 200;

    /// <summary>What takes something from the player comes last.</summary>
    private static readonly string[] s_last =
        ["Leave", "Finish", "Remove", "Kick", "ForceLeave", "Close", "Dissolve", "Transfer", "JoinCancel", "CreateUserForSalvage"];

    private readonly ManyChannelsClient _client;
    private readonly Dictionary<string, int> _numbers;
    private readonly Dictionary<Type, Func<Record>> _special;
    private readonly int[] _others;
    private readonly long _lounge;
    private readonly int _competition;

    /// <summary>
    /// The player must already follow someone, have joined a competition and have published a
    /// stage, and a guild must exist, because the first entry of each list is taken.
    /// </summary>
    public SampleRequests(ManyChannelsClient client)
    {
        _client = client;
        _others = [.. client.Get(new ReqGetFollowIdList()).resGetFollowIdList!.followUserId];
        _competition = client.Get(new ReqGetJoinCompetition()).resGetJoinCompetition!.joinRoomList[0].roomId;
        var lounge = new message.ReqCreateChatRoom { attrId = 10, bgId = 2, bgmId = 90, roomName = "Tea", joinMax = 30 };
        _lounge = client.Get(lounge).resCreateChatRoom!.roomId;
        // Names are compared without case. The two names for a hero share one value, so requests
        // that use either speak of the same hero.
        _numbers = new(StringComparer.OrdinalIgnoreCase)
        {
            ["guildId"] = client.Get(new ReqGetGuildList()).resGetGuildList!.guildList[0].guildId,
            ["customStageId"] = KeepOneStage(),
            ["compeRoomId"] = _competition,
            ["heroId"] = 1040,
            ["mainHeroId"] = 1040,
            ["stageId"] = 1,
            ["arenaId"] = 1,
            ["limit"] = 100,
            ["latestCount"] = 30,
            ["featuredCount"] = 30,
        };
        // Comes after the stages have been thinned out, though the functions in it run only when a
        // caller wants their request.
        _special = Special(LargestStage());
    }

    /// <param name="part">of their names</param>
    public IEnumerable<Func<Record>> All(string part) => typeof(Envelope).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(Record)) && !type.IsNested && type.Name.Contains(part))
        .Where(static type => type.Name.StartsWith("Req", StringComparison.Ordinal))
        .Where(static type => AllRequests.Find((Record)Activator.CreateInstance(type)!) is not null)
        .OrderByDescending(static type => type.Name == "ReqReserveChatRoom")
        .ThenByDescending(static type => type.Name == "ReqJoinChatRoom")
        .ThenBy(static type => Array.FindIndex(s_last, word => type.Name.StartsWith("Req" + word, StringComparison.Ordinal)))
        .ThenByDescending(static type => type.Name.StartsWith("ReqGet", StringComparison.Ordinal))
        .Select(type => _special.GetValueOrDefault(type) ?? (() => Fill(type)));

    /// <summary>There is room for further ones then.</summary>
    private int KeepOneStage()
    {
        // The first stage stays, as its id fills "customStageId"; the others are removed one by
        // one with real requests, which makes room for the one that ReqPublishCustomStage adds.
        List<PublishCustomStageInfo> stages =
            _client.Get(new ReqGetPublishCustomStageList()).resGetPublishCustomStageList!.publishCustomStageInfos;
        foreach (PublishCustomStageInfo stage in stages.Skip(1))
            _client.Get(new ReqRemovePublishCustomStage { customStageId = stage.customStageId });
        return stages[0].customStageId;
    }

    /// <summary>Those whose fields belong together.</summary>
    private Dictionary<Type, Func<Record>> Special(byte[] file)
    {
        // The checksum is made from the same bytes that both stage requests send, so file and info
        // have to change together.
        var info = new StageMakerStageInfo { stageName = "Kai", crc = KyStageMakerUtility.ByteArrayToMd5String(file) };
        return new()
        {
            [typeof(ReqPublishCustomStage)] = () => new ReqPublishCustomStage
            {
                publishCustomStageInfo = new PublishCustomStageInfo { stageInfo = info },
                publishCustomStageData = file,
                publishFlg = 1,
            },
            [typeof(ReqSaveEditCustomStage)] = () => new ReqSaveEditCustomStage
            {
                editCustomStageInfo = new EditCustomStageInfo { editNo = 1, stageInfo = info },
                editCustomStageData = file,
                stageMakerEditDeviceId = $"{Guid.Empty:N}",
            },
            [typeof(ReqGetRecommendUser)] = static () => new ReqGetRecommendUser { limit = 3 },
            [typeof(ReqPlayCardGacha)] = static () => new ReqPlayCardGacha { gachaId = 20, pattern = 1, playNum = 10, cost = 270 },
            [typeof(ReqCreateUser)] = static () => new ReqCreateUser { sno = $"{Guid.NewGuid():N}", name = "Kai", iconNo = 1 },
            [typeof(message.ReqAuth)] = static () => new message.ReqAuth { sno = $"{Guid.NewGuid():N}", region = 1, protoVer = 2 },
            [typeof(ReqOpenRewardBox)] = () => new ReqOpenRewardBox().With(
                static request => request.rewardBoxIdList,
                _client.Get(new ReqGetRewardBox { limit = 1000 }).resGetRewardBox!.rewardBoxList.Select(static box => box.id)),
        };
    }

    /// <summary>The two starts, a land, and blocks for nearly all that is left.</summary>
    private static byte[] LargestStage()
    {
        // Blocks fill layers of 90 x 90 = 8,100, starting at height 1 because the starts and the
        // land lie at height 0. The last one, i = 18,999, has 18,999 / 90 = 211 and so lands at
        // (9, 3, 31): two layers are full and the third holds 2,800.
        const int Blocks = 19_000, Side = 90;
        (int Id, GridPos Place)[] pieces =
        [
            (500, default),
            (501, new GridPos(20, 0, 0)),
            (400, new GridPos(0, 0, 20)),
            .. Enumerable.Range(0, Blocks).Select(static i => (1, new GridPos(i % Side, 1 + (i / Side / Side), i / Side % Side))),
        ];
        return KyStageMakerUtility.EncryptAndCompress(KyStageMakerUtility.StageSaveDataToByteArray(new KyStageMakerStageSaveData
        {
            stageItem = [.. pieces.Select(static piece => new KyStageMakerStageSaveData_StageItem { stageItemMastId = piece.Id, gpos = piece.Place })],
        }))!;
    }

    private Record Fill(Type type)
    {
        // Works in two passes. The first sets writable properties for which ValueOf knows a value;
        // the rest keep their defaults. The second adds up to 200 followed users to lists of
        // numbers named after users, which are filled in place and need no setter.
        var request = (Record)Activator.CreateInstance(type)!;
        foreach (PropertyInfo field in type.GetProperties().Where(static field => field.CanWrite))
            if (ValueOf(field, type) is { } value) field.SetValue(request, value);
        foreach (PropertyInfo field in type.GetProperties().Where(static field => IsOfUser(field.Name)))
            if (field.GetValue(request) is List<int> users) users.AddRange(_others.Take(Many));
        return request;
    }

    private object? ValueOf(PropertyInfo field, Type request)
    {
        // A "sno" is new with each request, so no two requests share one; any other text is the
        // same short name.
        if (field.PropertyType == typeof(string)) return field.Name == "sno" ? $"{Guid.NewGuid():N}" : "Kai";
        // The type tells the two kinds of room apart: a "roomId" that is a long means the chat
        // room, one that is an int the competition.
        if (field.PropertyType == typeof(long)) return field.Name == "roomId" ? _lounge : null;
        if (field.PropertyType != typeof(int)) return null;
        if (field.Name == "roomId") return _competition;
        // Where the field names a host, or the request is the login, the player's own id belongs
        // there. Other user fields get the first followed user, so that the request concerns
        // somebody else.
        bool isOwn = field.Name.EndsWith("HostUserId", StringComparison.OrdinalIgnoreCase) || request == typeof(message.ReqLogin);
        if (IsOfUser(field.Name)) return isOwn ? _client.UserId : _others[0];
        // Null leaves the field at its default, as Fill skips it.
        return _numbers.TryGetValue(field.Name, out int number) ? number : null;
    }

    private static bool IsOfUser(string field) => field.Contains("user", StringComparison.OrdinalIgnoreCase);
}
