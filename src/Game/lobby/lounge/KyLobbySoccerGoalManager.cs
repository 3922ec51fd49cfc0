/*
 * Lists the goals that register themselves, so that a client that hears of a goal only by its
 * group id can have the right one celebrate.
 */
namespace Vandrix;

/// <summary>Knows the lounge's goals.</summary>
public sealed class KyLobbySoccerGoalManager : Singleton<KyLobbySoccerGoalManager>
{
    private readonly List<KyLobbySoccerGoal> m_soccerGoalList = [];

    public static void Register(KyLobbySoccerGoal goal)
    {
        if (IsValid) Instance.m_soccerGoalList.Add(goal);
    }

    public static void Forget(KyLobbySoccerGoal goal)
    {
        if (IsValid) Instance.m_soccerGoalList.Remove(goal);
    }

    public static void OnGoal(int aGoalGroupId)
    {
        // Takes the first goal of that group; an unknown id does nothing.
        KyLobbySoccerGoal? goal = IsValid ? Instance.m_soccerGoalList.Find(goal => (int)goal.GroupId == aGoalGroupId) : null;
        if (goal != null) goal.OnGoal();
    }
}
