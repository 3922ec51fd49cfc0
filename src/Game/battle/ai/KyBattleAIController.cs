namespace Vandrix;

/// <summary>The battle's lands, heroes and neighbourhoods, for computer players.</summary>
public static class KyBattleAIController
{
    public static List<KyStageLand> GetLand(int aGroupId) => KyAIUtility.Lands.FindAll(land => land.GroupId == aGroupId);

    public static List<KyBattleObject> GetAreaObjects(Vector3 aPos) => KyBattleAreaManager.GetAreaObjects(aPos);

    /// <summary>Those of the position's cell first, then those of the cells around it.</summary>
    public static List<KyBattleObject> GetAroundAreaObjects(Vector3 aPos) => KyBattleAreaManager.GetAroundAreaObjects(aPos);

    public static List<KyBattleHeroControl> GetHeroList() => KyBattleController.GetAllPlayer();

    public static List<KyStageLand> GetLandList() => KyAIUtility.Lands;
}
