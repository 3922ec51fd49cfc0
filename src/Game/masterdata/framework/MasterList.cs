using System.Collections;

namespace Vandrix;

/// <summary>The rows of a table, as they are stored.</summary>
public abstract class MasterList : RecordAsset
{
    /// <summary>The same as the record list, for code that does not know the rows' class.</summary>
    public abstract IList Rows { get; }

    /// <summary>Takes the rows out of a text: an array of objects. May run on any thread.</summary>
    /// <exception cref="Exception">names the row and the key that cannot be read</exception>
    public abstract void LoadFromJson(string aJsonTxt);

    public virtual void Clear() { }
}

/// <summary>
/// The same with its rows' class. Look-ups stand here; those by an id go through a <see cref="RowIndex{TKey, TRecord}"/>.
/// </summary>
public abstract class MasterList<TRecord> : MasterList where TRecord : MasterRecord, new()
{
    public List<TRecord> recordList = [];

    public sealed override IList Rows => recordList;

    public override void LoadFromJson(string aJsonTxt) => JsonRows.Read(aJsonTxt, recordList);
}
