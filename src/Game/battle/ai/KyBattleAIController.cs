namespace Vandrix;

/// <summary>The battle's lands, heroes and neighbourhoods, for computer players.</summary>
public static class KyBattleAIController
{
    private static KyBattleAreaManager Areas => KyBattleController.AreaManger!;

    public static List<KyStageLand> GetLand(int aGroupId) => KyAIUtility.Lands.FindAll(land => land.GroupId == aGroupId);

    public static List<KyBattleObject> GetAreaObjects(Vector3 aPos) => Areas.GetAreaObjects(Areas.m_splitLevel, aPos);

    /// <summary>Those of the position's cell first, then those of the cells around it.</summary>
    public static List<KyBattleObject> GetAroundAreaObjects(Vector3 aPos) => Areas.GetAroundAreaObjects(Areas.m_splitLevel, aPos);

    public static List<KyBattleHeroControl> GetHeroList() => KyBattleController.GetAllPlayer();

    public static List<KyStageLand> GetLandList() => KyAIUtility.Lands;
}
