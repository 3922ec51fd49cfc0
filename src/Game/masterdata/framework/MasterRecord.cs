namespace Vandrix;

/// <summary>A row of a table: its public fields are the columns.</summary>
public abstract class MasterRecord
{
    /// <summary>All values in one line.</summary>
    public virtual string Plot() =>
        YbUtility.AppendStringList(Array.ConvertAll(MasterColumn.Of(GetType()), column => $"{column.Field.GetValue(this)}"), " : ");

    public bool EqualsAllValues(MasterRecord? aOther) =>
        aOther?.GetType() == GetType()
            && Array.TrueForAll(MasterColumn.Of(GetType()), column => Equals(column.Field.GetValue(this), column.Field.GetValue(aOther)));

    public virtual void Clear() { }

    protected void CopyAllValues(MasterRecord to)
    {
        foreach (MasterColumn column in MasterColumn.Of(GetType())) column.Field.SetValue(to, column.Field.GetValue(this));
    }
}
