using common;
using message;

namespace Servers.Game.Requests;

/// <summary>Which tutorials a player is done with, and which notices the player wants.</summary>
internal static class PreferenceRequests
{
    private const int MostTutorials = 1000;

    public static ResGetTutorial GetTutorials(Call call, ReqGetTutorial request) =>
        new ResGetTutorial().With(static answer => answer.tutorialId, call.Player.Tutorials.All());

    /// <summary>Ids that have no name in the protocol count as well.</summary>
    public static ResSetTutorial FinishTutorials(Call call, ReqSetTutorial request)
    {
        Refuse.Unless(call.Player.Tutorials.All().Count + request.tutorialId.Count <= MostTutorials);
        request.tutorialId.ForEach(call.Player.Tutorials.Put);
        return new ResSetTutorial().With(static answer => answer.tutorialId, call.Player.Tutorials.All());
    }

    /// <summary>All are on at first.</summary>
    public static ResGetPushOptionInfoList GetPushOptions(Call call, ReqGetPushOptionInfoList request) =>
        new ResGetPushOptionInfoList().With(static answer => answer.pushOptionList,
            Enum.GetValues<PushOptionInfo.Option>().Where(static option => option != PushOptionInfo.Option.OPTION_NONE)
                .Select(option => call.Player.PushOptions.Find((int)option) ?? new PushOptionInfo { option = option, on = true }));

    public static ResSetPushOptionInfoList SetPushOptions(Call call, ReqSetPushOptionInfoList request)
    {
        foreach (PushOptionInfo wish in request.pushOptionList)
        {
            Refuse.Unless(wish.option != PushOptionInfo.Option.OPTION_NONE);
            call.Player.PushOptions.Put(new PushOptionInfo { option = wish.option, on = wish.on });
        }
        return new ResSetPushOptionInfoList();
    }
}
