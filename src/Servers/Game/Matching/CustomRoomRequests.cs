/*
 * Takes a custom room from its creation, by a host who plays or only watches, through joining,
 * watching and changing teams to the start of its battle. The methods check first and queue their
 * changes to the rooms on call.WhenStored. Creation goes through Open and entry by number through
 * Find, and both apply the admission check of the room's rules. Broken rules come back in ngList,
 * and then nobody is seated.
 */
using message;
using packet;
using Servers.Game.Requests;
using structure;

namespace Servers.Game.Matching;

/// <summary>The rooms in which friends battle under rules of their own.</summary>
internal static class CustomRoomRequests
{
    public static ResCreateCustomRoom Create(Call call, ReqCreateCustomRoom request)
    {
        Player host = MatchingRequests.Entrant(call, request);
        CustomRules rules = CustomRules.Read(call, request.regulationList, request.stageId, request.randomStage, request.isStageMaker);
        var answer = new ResCreateCustomRoom { regulationList = rules.List };
        answer.ngList.AddRange(call.Tables.Regulations.Broken(rules.List, host));
        if (answer.ngList.Count == 0) answer.roomId = Open(call, rules, room => room.Add(host));
        return answer;
    }

    public static ResCreateCustomRoomAsAudience CreateToWatch(Call call, ReqCreateCustomRoomAsAudience request)
    {
        MatchingRequests.RefuseInMaintenance(call);
        CustomRules rules = CustomRules.Read(call, request.regulationList, request.stageId, request.randomStage, request.isStageMaker);
        // The host will sit in the audience, so rules with 0 audience places would leave him none.
        Refuse.Unless(rules.MaxAudience > 0, Result.ERROR_MATCHING_ROOM_MEMBER_FULL);
        Profile host = call.Player.Profile();
        return new ResCreateCustomRoomAsAudience { roomId = Open(call, rules, room => room.Add(host)) };
    }

    public static ResJoinCustomRoom Join(Call call, ReqJoinCustomRoom request)
    {
        Player player = MatchingRequests.Entrant(call, request);
        CustomRoom room = Find(call, request.roomId, request.isStageMaker);
        var answer = new ResJoinCustomRoom { regulationList = room.Rules.List };
        // Only the player's own entry is checked here. Teams can still change until the battle
        // starts, so Finish checks them as a whole.
        answer.ngList.AddRange(call.Tables.Regulations.Broken(room.Rules.List, player));
        if (answer.ngList.Count == 0) MatchingRequests.Seat(call, room, player);
        return answer;
    }

    public static ResJoinCustomRoomAsAudience Watch(Call call, ReqJoinCustomRoomAsAudience request)
    {
        MatchingRequests.LetWatch(call, Find(call, request.roomId, request.isStageMaker));
        return new ResJoinCustomRoomAsAudience();
    }

    public static ResChangeCustomUserState ChangeTeam(Call call, ReqChangeCustomUserState request)
    {
        CustomRoom room = call.Server.Rooms.Find<CustomRoom>(request.roomId);
        // Refuses who is not among the room's players, and who has a teammate already waiting: if
        // A of blue waits, B of blue is refused, while C of red may accept.
        Refuse.Unless(room.MayChangeTeam(call.Player.Id), Result.ERROR_NOT_PERMISSION);
        if (request.changeTeam) call.WhenStored.Add(() => room.AskToChangeTeam(call.Player.Id));
        return new ResChangeCustomUserState();
    }

    public static ResFinishCustomRoom Finish(Call call, ReqFinishCustomRoom request)
    {
        MatchingRequests.RefuseInMaintenance(call);
        GameParts server = call.Server;
        CustomRoom room = server.Rooms.FindOwn<CustomRoom>(request.roomId, call.Player.Id);
        // A host who watches can open a room without players, but CustomRoom.Start needs one: it
        // falls back to Players[0] when the host does not play.
        Refuse.Unless(room.Players.Count > 0, Result.ERROR_NOT_PERMISSION);
        Refuse.Unless(call.Tables.Regulations.AreTeamsClean(room.Rules.List, room.Players), Result.ERROR_ARENA_MATCHING_ROOM_LIMIT_HERO);
        // Taken last, because a refusal by the checks above would otherwise use up an allowance
        // without a battle.
        Refuse.Unless(server.Allowances.Battles.TryTake(call.Player.Id), Result.ERROR_LIMITOVER);
        call.WhenStored.Add(() => server.Rooms.Finish(room, () => room.Start(server.Battles, server.Tables, server.Settings.Chance)));
        return new ResFinishCustomRoom();
    }

    /// <summary>The stage that is played on, for who has only the room's number.</summary>
    public static ResGetStageMakerRoomInfo GetStage(Call call, ReqGetStageMakerRoomInfo request)
    {
        // Asking for a stage maker room ensures that StageId is the number of a published stage,
        // not of a row in the stage table.
        CustomRoom room = Find(call, request.roomId, isStageMaker: true);
        Storage.PublishedStage stage = Refuse.UnlessThere(call.Store.Stages.Find(room.Rules.StageId), Result.ERROR_STAGE_REMOVED);
        return new ResGetStageMakerRoomInfo { publishCustomStageInfo = Stages.StageRequests.RecordOf(stage) };
    }

    private static int Open(Call call, CustomRules rules, Action<CustomRoom> enter)
    {
        rules.Admit(call);
        // The number is drawn now, so that the answer can carry it although the room opens later.
        var room = new CustomRoom(call.Server.Connections, call.Server.Rooms.DrawNumber(), call.Player.Id, rules);
        call.WhenStored.Add(() => call.Server.Rooms.Open(room, () => enter(room)));
        return room.Number;
    }

    private static CustomRoom Find(Call call, int number, bool isStageMaker)
    {
        CustomRoom room = MatchingRequests.FindByNumber<CustomRoom>(call, number);
        Refuse.Unless(room.Rules.IsStageMaker == isStageMaker, Result.ERROR_MATCHING_ROOM_NOT_FOUND);
        room.Rules.Admit(call);
        return room;
    }
}
