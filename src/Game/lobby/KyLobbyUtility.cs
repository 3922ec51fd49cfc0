namespace Vandrix;

/// <summary>What the lobby does to the things that enter it.</summary>
public static partial class KyLobbyUtility
{
    public static void SetMaterialOutlineParam(Renderer? renderer) => throw new NotSupportedException();
}
