using common;
using message;

namespace Servers.Game.Requests;

/// <summary>Which notices a player wants.</summary>
internal static class PreferenceRequests
{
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
