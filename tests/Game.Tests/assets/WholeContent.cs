namespace Game.Tests;

/// <summary>While it lasts, <see cref="Resources"/> also finds what lies only in bundles.</summary>
internal sealed class WholeContent : IDisposable
{
    private readonly IReadOnlyList<string> _usual = Resources.Folders;

    public WholeContent() => Resources.Folders = [.. _usual];

    public void Dispose() => Resources.Folders = _usual;
}
