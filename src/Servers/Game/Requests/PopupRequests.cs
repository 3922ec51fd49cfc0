using message;

namespace Servers.Game.Requests;

/// <summary>What the windows ask that open by themselves at the home.</summary>
internal static class PopupRequests
{
    public static ResReserveLoginReward Reserve(Call call, ReqReserveLoginReward request) => new()
    {
        rewardLoginStraightList = { new LoginRewards(call, call.Player).Reserve(request.rewardLoginStraightId, request.rewardIndex) },
    };

    public static ResSetReviewFlg NoteReviewPrompt(Call call, ReqSetReviewFlg request)
    {
        Refuse.Unless(request.version >= 0);
        call.Player.User.reviewFlg = request.version;
        return new ResSetReviewFlg();
    }
}
