namespace Vandrix;

/// <summary>Holds the titans of a stage.</summary>
public sealed class KyStageTitanController : Component
{
    public List<KyStageTitan> TitanList => throw new NotSupportedException();

    public KyStageTitan? GetTitan(int id) => throw new NotSupportedException();
}
