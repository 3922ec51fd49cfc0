namespace Vandrix.ContentTool;

/// <summary>What a hero's row must not ask of its skills.</summary>
internal static class HeroRules
{
    /// <summary>The battle has a missile for these alone.</summary>
    private static readonly MASTER_HERO_ID[] s_throwers =
    [
        MASTER_HERO_ID.FG00, MASTER_HERO_ID.NH00, MASTER_HERO_ID.NH01, MASTER_HERO_ID.NH02,
    ];

    /// <param name="rows">of any table</param>
    /// <param name="rowOf">finds a row by its class and id</param>
    public static void Check(CsvFile file, IEnumerable<ReadRow> rows, Func<Type, object, object?> rowOf)
    {
        foreach (ReadRow row in rows)
        {
            if (row.Record is not KyMasterDataHeroRecord hero || s_throwers.Contains((MASTER_HERO_ID)hero.id)) continue;
            if (rowOf(typeof(KyMasterDataCardSkillRecord), hero.action_id) is not KyMasterDataCardSkillRecord action || !Throws(action))
                continue;
            const string Column = nameof(hero.action_id);
            file.Mistake(row.Source, CsvFile.Cell(row.Source, file.ColumnOf(Column)),
                $"{Column}: this hero has no missile for as_end_throw_attack; as_end_throw_upper_damage needs none");
        }
    }

    private static bool Throws(KyMasterDataCardSkillRecord action) =>
        Enumerable.Range(1, KyGameDefine.SKILL_TYPE_MAX).Any(slot => action.GetSkillType(slot) == (int)MASTER_CARD_ID.AS_END_THROW_ATTACK);
}
