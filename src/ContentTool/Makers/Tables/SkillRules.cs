using static Vandrix.MASTER_CARD_ID;

namespace Vandrix.ContentTool;

/// <summary>What a skill's row needs for its effects to work as they should.</summary>
internal static class SkillRules
{
    /// <summary>They give the same effect again while it still holds.</summary>
    private static readonly MASTER_CARD_ID[] s_repeating =
    [
        AS_CONTINUE_BUFF, SKILL_HERO_AURA, SKILL_HERO_WITHERING_AURA, SKILL_SET_CONTINUOUS_BUFF,
        SKILL_NORMAL_DAMAGE_DOWN_TIME, SKILL_NORMAL_DAMAGE_OVER_TIME,
    ];

    /// <param name="rows">of any table</param>
    public static void Check(CsvFile file, IEnumerable<ReadRow> rows)
    {
        foreach (ReadRow row in rows)
        {
            if (row.Record is not KyMasterDataCardSkillRecord { category: 0 } skill || !GivesAgain(skill)) continue;
            const string Column = nameof(skill.category);
            file.Mistake(row.Source, CsvFile.Cell(row.Source, file.ColumnOf(Column)),
                $"{Column}: this skill gives its effects again and again, and without a category they would all multiply");
        }
    }

    private static bool GivesAgain(KyMasterDataCardSkillRecord skill) =>
        Enumerable.Range(1, KyGameDefine.SKILL_TYPE_MAX).Any(slot => s_repeating.Contains((MASTER_CARD_ID)skill.GetSkillType(slot)));
}
