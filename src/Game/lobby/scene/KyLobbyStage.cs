namespace Vandrix;

/// <summary>The root of a lounge's stage.</summary>
public sealed class KyLobbyStage : KyStage
{
    private const int SeatsInRow = 5;

    /// <summary>Heroes appear in one of these when they come, and after a fall.</summary>
    public BoxCollider[] m_heroPopArea = [];

    /// <summary>Where heroes appear who come back from the battle behind a gate.</summary>
    public PopAreaFromBattle[] m_heroPopAreaFromBattle = [];

    public PopPoint? GetHeroPopPoint() =>
        m_heroPopArea.Length == 0 ? null : RandomPointIn(m_heroPopArea[Randoms.Range(0, m_heroPopArea.Length)]);

    public PopPoint? GetHeroPopPointFromBattle(int aAdapterId)
    {
        foreach (PopAreaFromBattle area in m_heroPopAreaFromBattle)
            if (area.Adapter != null && area.Adapter.AdapterId == aAdapterId) return OwnPointIn(area.PopCollider);
        return null;
    }

    protected override void CreationStep()
    {
        base.CreationStep();
        KyLobbyNetworkController.UdpMltSyncLandCallback += IgnoreLands;
    }

    /// <summary>Nobody takes lands here.</summary>
    protected override void FrameStep() { }

    protected override void DestructionStep()
    {
        base.DestructionStep();
        KyLobbyNetworkController.UdpMltSyncLandCallback -= IgnoreLands;
    }

    private static void IgnoreLands(int userId, lobbybattle.UdpMltSyncLand lands) { }

    /// <summary>
    /// Several come back from one battle at the same time, each on a client of his own: they stand in two rows, by their seats in it.
    /// </summary>
    private static PopPoint? OwnPointIn(BoxCollider? area)
    {
        KyGameStatus status = KyGameStatus.Instance;
        if (area == null || status.battleRoom is not { } room) return RandomPointIn(area);
        int seat = room.team1.Concat(room.team2).Select(static player => player.user?.userId).ToList().IndexOf(status.userId);
        if (seat < 0) return RandomPointIn(area);
        (int row, int place) = Math.DivRem(seat, SeatsInRow);
        return PointIn(area, new Vector3(place / (SeatsInRow - 1f) - 0.5f, 0, row % 2 - 0.5f) * area.Size);
    }

    private static PopPoint? RandomPointIn(BoxCollider? area)
    {
        if (area == null) return null;
        Vector3 half = area.Size / 2;
        return PointIn(area, new Vector3(Randoms.Range(-half.X, half.X), 0, Randoms.Range(-half.Z, half.Z)));
    }

    private static PopPoint PointIn(BoxCollider area, Vector3 offset)
    {
        Quaternion turn = area.Transform.LocalRotation;
        return new PopPoint(area.Transform.LocalPosition + Vector3.Transform(offset, turn), turn);
    }

    /// <summary>Where heroes appear who come back from the battle behind one gate.</summary>
    [TemplateRecord]
    public sealed class PopAreaFromBattle
    {
        public BoxCollider? PopCollider;
        public KyLobbyAdapter? Adapter;
    }
}
