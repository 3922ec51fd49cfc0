namespace Vandrix;

public interface IWeightedRow
{
    /// <summary>A row with twice the weight is picked twice as often.</summary>
    float Weight { get; }
}

/// <summary>Rows of which chance picks one.</summary>
public abstract class WeightedRows<TRecord>(int groupId) where TRecord : MasterRecord, IWeightedRow
{
    public int GroupId { get; } = groupId;
    public List<TRecord> RecordList { get; } = [];

    /// <summary>All weights together.</summary>
    public float TotalRatio { get; private set; }

    public TRecord? GetRecordRandom() => Pick(null);

    internal void Add(TRecord row)
    {
        RecordList.Add(row);
        TotalRatio += row.Weight;
    }

    /// <param name="not">comes only if there is no other</param>
    protected TRecord? Pick(TRecord? not)
    {
        if (RecordList.Count == 0) return null;
        float at = Randoms.Range(0f, 1f) * (TotalRatio - (not?.Weight ?? 0));
        foreach (TRecord row in RecordList)
        {
            if (ReferenceEquals(row, not)) continue;
            if (at < row.Weight) return row;
            at -= row.Weight;
        }
        return RecordList[^1];
    }
}
