namespace Vandrix;

// Where the chosen tags stand: in two lines of six units. An empty place takes a unit, a tag as many as it costs, and none is parted.
public sealed partial class KyStageMakerUiEditTagView
{
    /// <summary>How many units are free from a place to the next tag, or to the end of the line.</summary>
    public static int getEmptyCostToEndOfLine(List<int> tagIds, int tagIndex)
    {
        int cost = 0, lines = 0;
        for (int place = 0; place < tagIds.Count; place++)
        {
            if (place == tagIndex && tagIds[place] == 0) return CountFree(tagIds, tagIndex, cost);
            cost += Find(tagIds[place])?.Cost ?? 1;
            if (cost % KyStageMakerDefine.TAG_ONE_LINE_COST != 0) continue;
            if (++lines == KyStageMakerDefine.TAG_MAX_RAW) return 0;
            cost = 0;
        }
        return 0;
    }

    /// <summary>Closes the gaps between the tags, which keep their order. Those that find no room are lost.</summary>
    /// <returns>whether all have found some</returns>
    public static bool leftJustified(List<int> tagIds)
    {
        List<int> tags = tagIds.FindAll(static id => id != 0);
        tagIds.Clear();
        tagIds.AddRange(new int[KyStageMakerDefine.TAG_MAX_COST]);
        bool isWhole = true;
        int first = 0;
        foreach (int id in tags)
        {
            int place = Find(id) is { } tag ? FindRoom(tagIds, first, tag.Cost) : -1;
            if (place < 0)
            {
                isWhole = false;
                continue;
            }
            tagIds[place] = id;
            first = place + 1;
        }
        return isWhole;
    }

    private static KyMasterDataStageMakerTagRecord? Find(int id) => KyMasterDataStageMakerTag.Instance.GetRecordById(id);

    /// <returns>-1: there is none</returns>
    private static int FindRoom(List<int> tagIds, int first, int cost)
    {
        for (int place = first; place < tagIds.Count; place++)
            if (getEmptyCostToEndOfLine(tagIds, place) >= cost) return place;
        return -1;
    }

    /// <param name="cost">that of the line up to the place</param>
    private static int CountFree(List<int> tagIds, int first, int cost)
    {
        int free = 0;
        while (first + free < tagIds.Count && tagIds[first + free] == 0)
        {
            free++;
            if ((cost + free) % KyStageMakerDefine.TAG_ONE_LINE_COST == 0) break;
        }
        return free;
    }
}
