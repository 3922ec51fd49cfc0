namespace Main.Common;

/// <summary>Something that comes in over the screen and goes out again.</summary>
internal interface IHasWays
{
    UiEvent WayIn { get; }
    UiEvent WayOut { get; }
}
