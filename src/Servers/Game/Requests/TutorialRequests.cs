using message;
using Servers.Game.Rewards;
using structure;

namespace Servers.Game.Requests;

/// <summary>Which lessons a player is done with, and the box that the first battle brings.</summary>
internal static class TutorialRequests
{
    private const int MostLessons = 1000;
    private const int FirstBattle = (int)TutorialId.TUTORIAL_SEQUENTIAL_ID_END;

    public static ResGetTutorial GetFinished(Call call, ReqGetTutorial request) =>
        new ResGetTutorial().With(static answer => answer.tutorialId, call.Player.Tutorials.All());

    /// <summary>Ids that have no name in the protocol count as well.</summary>
    public static ResSetTutorial Finish(Call call, ReqSetTutorial request)
    {
        Record(call, request.tutorialId);
        return new ResSetTutorial().With(static answer => answer.tutorialId, call.Player.Tutorials.All());
    }

    public static ResFinishTutorialBattle FinishBattle(Call call, ReqFinishTutorialBattle request)
    {
        var answer = new ResFinishTutorialBattle { user = call.Player.User };
        if (Record(call, request.tutorialId) is { } box) answer.newTimeReward.Add(box);
        return answer;
    }

    /// <returns>the box, if the first battle has ended only now; whichever request tells that, it is given once</returns>
    private static TimeReward? Record(Call call, List<int> lessons)
    {
        List<int> before = call.Player.Tutorials.All();
        Refuse.Unless(before.Count + lessons.Count <= MostLessons);
        lessons.ForEach(call.Player.Tutorials.Put);

        TimeRewardSlots slots = call.SlotsOf(call.Player);
        bool earnsBox = lessons.Contains(FirstBattle) && !before.Contains(FirstBattle) && slots.FreeCount > 0;
        return earnsBox ? slots.Fill((int)TimeReward.Type.R, TimeReward.ObtainBy.Tutorial) : null;
    }
}
