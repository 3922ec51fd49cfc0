namespace Vandrix;

/// <summary>The root of a lounge's stage.</summary>
public sealed class KyLobbyStage : KyStage
{
    /// <summary>Heroes appear in one of these when they come, and after a fall.</summary>
    public BoxCollider[] m_heroPopArea = [];

    /// <summary>Where heroes appear who come back from the battle behind a gate.</summary>
    public PopAreaFromBattle[] m_heroPopAreaFromBattle = [];

    public PopPoint? GetHeroPopPoint() =>
        m_heroPopArea.Length == 0 ? null : RandomPointIn(m_heroPopArea[Randoms.Range(0, m_heroPopArea.Length)]);

    public PopPoint? GetHeroPopPointFromBattle(int aAdapterId)
    {
        foreach (PopAreaFromBattle area in m_heroPopAreaFromBattle)
            if (area.Adapter != null && area.Adapter.AdapterId == aAdapterId) return RandomPointIn(area.PopCollider);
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

    private static PopPoint? RandomPointIn(BoxCollider? area)
    {
        if (area == null) return null;
        Vector3 half = area.Size / 2;
        var offset = new Vector3(Randoms.Range(-half.X, half.X), 0, Randoms.Range(-half.Z, half.Z));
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
