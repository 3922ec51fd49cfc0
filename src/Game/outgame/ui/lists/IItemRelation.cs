namespace Main.Common;

/// <summary>An item that belongs into a certain row.</summary>
public interface IItemRelation
{
    int Relation { get; }
}
