using message;
using Servers.Game.Rewards;

namespace Servers.Game.Requests;

/// <summary>What the windows ask that open by themselves at the home.</summary>
internal static class PopupRequests
{
    private const int BattlesBeforePromotions = 5;

    /// <summary>A newcomer is left in peace. The client sees to it that each is shown once.</summary>
    public static ResGetPromotionalPopup GetPromotions(Call call, ReqGetPromotionalPopup request)
    {
        structure.User user = call.Player.User;
        var answer = new ResGetPromotionalPopup();
        if (user.win + user.lose + user.draw >= BattlesBeforePromotions)
            answer.billingPopupList.AddRange(call.Tables.Promotions.recordList.Select(static row => row.id));
        return answer;
    }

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
