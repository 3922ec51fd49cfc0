/*
 * Sorts missions, and result lines by the mission linked to them, with the key from Place. Order
 * takes its number from the table of the mission's type, and 0 if the record is missing.
 */
namespace Vandrix;

/// <summary>The order in which missions are listed.</summary>
public static class MissionStructure_Extention
{
    /// <summary>Higher ones come first.</summary>
    public static int Order(this structure.Mission self) => self.missionType switch
    {
        structure.Mission.Type.PERSONAL or structure.Mission.Type.GUILD =>
            KyMasterDataMission.GetRecordById(self.missionId)?.sort_order_dec ?? 0,
        structure.Mission.Type.ALL => KyMasterDataMissionForAll.GetRecordById(self.missionId)?.sort_order_dec ?? 0,
        structure.Mission.Type.RANDOM => KyMasterDataRandomMission.GetRecordById(self.missionId)?.sort_order_dec ?? 0,
        _ => 0,
    };

    public static IEnumerable<structure.Mission> SortMission(this IEnumerable<structure.Mission> missions) => missions.OrderBy(Place);

    public static IEnumerable<KyBattleGuiResultRewardDetail> SortMission(this IEnumerable<KyBattleGuiResultRewardDetail> lines) =>
        lines.OrderBy(static line => Place(line.MissionLink));

    /// <summary>
    /// Tuples sort ascending, so the negated parts put higher states and orders first, and the
    /// lower id breaks a tie. State 2, order 50, id 7 gives (-2, -50, 7), ahead of (-2, -10, 3) and
    /// (-1, -90, 1).
    /// </summary>
    private static (int, int, int) Place(structure.Mission mission) => (-(int)mission.state, -mission.Order(), mission.missionId);
}
