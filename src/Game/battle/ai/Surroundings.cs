namespace Vandrix;

/// <summary>One task's searches along the ground that its hero can walk on. Each fills the same list and path again.</summary>
public sealed class Surroundings
{
    private readonly List<KyBattlePlayer> players = [];
    private readonly List<KyStageLand> lands = [];
    private readonly NavPath path = new();
    private KyBattleHeroControl m_control = null!;

    private Vector3 Here => m_control.Hero.Transform.Position;

    public Surroundings Of(KyBattleHeroControl control)
    {
        m_control = control;
        return this;
    }

    /// <summary>The length of the hero's way to an object; none without a complete one within the range.</summary>
    public float? WayTo(KyBattleObject target, float range = float.MaxValue, bool isCompleteOnly = true) =>
        KyAIUtility.WayWithin(Here, target.Transform.Position, range, path, m_control.GetAgentAreaMask(), isCompleteOnly);

    public float? WayBetween(KyBattleObject from, KyBattleObject to, float range) =>
        KyAIUtility.WayWithin(from.Transform.Position, to.Transform.Position, range, path, m_control.GetAgentAreaMask());

    public List<KyBattlePlayer> PlayersNear(KyBattleObject centre, float range)
    {
        KyAIUtility.GetAlivePlayersInRangeNavMesh(centre.Transform.Position, range, path, players, m_control.GetAgentAreaMask());
        return players;
    }

    /// <summary>The living players of a group within walking range, without the hero itself.</summary>
    public int CountOthersNear(KyBattleObject centre, float range, EGroupId group)
    {
        int count = 0;
        foreach (KyBattlePlayer player in Living(group))
            if (!player.Plays(m_control.Hero) && WayBetween(centre, player.m_heroLink, range) is not null) count++;
        return count;
    }

    public List<KyBattlePlayer> Living(EGroupId group)
    {
        KyAIUtility.GetAlivePlayersByGroupId(group, players);
        PutNearestFirst(players, static player => player.Position());
        return players;
    }

    /// <summary>The lands of an owner within walking range.</summary>
    public List<KyStageLand> LandsNear(KyBattleObject centre, float range, EGroupId owner)
    {
        KyAIUtility.GetLandsInRangeNavMesh(centre.Transform.Position, range, path, lands, m_control.GetAgentAreaMask(), false);
        for (int i = lands.Count - 1; i >= 0; i--)
            if (!lands[i].IsOf(owner)) lands.RemoveAt(i);
        return lands;
    }

    /// <param name="owner">None: all lands</param>
    public List<KyStageLand> LandsOf(EGroupId owner)
    {
        if (owner == EGroupId.None)
        {
            lands.Clear();
            lands.AddRange(KyAIUtility.Lands);
        }
        else
        {
            KyAIUtility.GetLandsByGroupId(owner, lands);
        }
        PutNearestFirst(lands, static land => land.Transform.Position);
        return lands;
    }

    /// <summary>In a straight line: then most ways to the others need not be searched to know which is the shortest.</summary>
    private void PutNearestFirst<T>(List<T> list, Func<T, Vector3> place)
    {
        for (int end = 1; end < list.Count; end++)
            for (int i = end; i > 0 && IsNearer(place(list[i]), place(list[i - 1])); i--)
                (list[i - 1], list[i]) = (list[i], list[i - 1]);
    }

    private bool IsNearer(Vector3 place, Vector3 other) => Vector3.DistanceSquared(Here, place) < Vector3.DistanceSquared(Here, other);
}
