/*
 * Checks the cards of a table against the text of the computer players' trees. Check splits the
 * lines into words, and TasksOf turns those that name one of three task classes into task objects,
 * whose IsWanted judges the card's skill. A card that a line names by its id passes before that.
 * What no line can play becomes a mistake at the card's skill_id cell.
 */
using System.Reflection;
using Engine;

namespace Vandrix.ContentTool;

/// <summary>Computer players need a use for each card: a line of their trees that can play it.</summary>
internal static class PlayRules
{
    /// <summary>
    /// TableMaker.Jobs names the same files as sources of its job, so the job and Check go by one
    /// list.
    /// </summary>
    public static string[] Trees(SourceFolder source) => [.. source.Files("ai", ".bt"), .. source.Files(Kit.Root, ".bt")];

    /// <param name="rows">of any table</param>
    /// <param name="rowOf">finds a row by its class and id</param>
    public static void Check(CsvFile file, IEnumerable<ReadRow> rows, Func<Type, object, object?> rowOf, SourceFolder source)
    {
        ReadRow[] cards = [.. rows.Where(static row => row.Record is KyMasterDataCardRecord)];
        string[] trees = cards.Length == 0 ? [] : Trees(source);
        if (trees.Length == 0) return;
        string[][] lines =
        [
            .. from path in trees
               from line in source.Text(path).Split('\n')
               select line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries),
        ];
        WantedCardAction[] tasks =
            [.. TasksOf<BtActSkillBySort>(lines), .. TasksOf<BtActSkillBySkillState>(lines), .. TasksOf<BtActSkillByAid>(lines)];
        // The id must be the last word of its line: one that ends in CardId=12 lets card 12 pass
        // whatever its skill is.
        HashSet<string> named =
            [.. lines.Where(static words => words.Contains(nameof(BtActSkillByCardId))).Select(static words => words[^1])];
        foreach (ReadRow row in cards)
        {
            var card = (KyMasterDataCardRecord)row.Record;
            if (named.Contains($"{nameof(BtActSkillByCardId.CardId)}={card.id}")) continue;
            // Without the skill's row there is nothing to judge.
            if (rowOf(typeof(KyMasterDataCardSkillRecord), card.skill_id) is not KyMasterDataCardSkillRecord skill) continue;
            if (tasks.Any(task => task.IsWanted(skill))) continue;
            const string Column = nameof(card.skill_id);
            file.Mistake(row.Source, CsvFile.Cell(row.Source, file.ColumnOf(Column)),
                $"{Column}: no branch of the computer players' trees can play this card (content/ai)");
        }
    }

    /// <summary>With the fields that each line names switched on.</summary>
    private static IEnumerable<T> TasksOf<T>(string[][] lines) where T : WantedCardAction, new()
    {
        FieldInfo[] fields = Array.FindAll(typeof(T).GetFields(), static field => field.FieldType == typeof(SharedBool));
        foreach (string[] words in lines.Where(static words => words.Contains(typeof(T).Name)))
        {
            var task = new T();
            // SetValue does no conversion of its own, so a plain bool would not fit the field. The
            // field is on only if its bare name is a word of the line.
            foreach (FieldInfo field in fields) field.SetValue(task, (SharedBool)words.Contains(field.Name));
            yield return task;
        }
    }
}
