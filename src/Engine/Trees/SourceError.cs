namespace Engine;

/// <summary>A mistake in an authored file.</summary>
/// <param name="Line">from 1; 0 when the file as a whole is meant</param>
/// <param name="Column">from 1</param>
public readonly record struct SourceError(string File, int Line, int Column, string Text)
{
    public override string ToString() => Line == 0 ? $"{File}: {Text}" : $"{File}:{Line}: {Column}: {Text}";

    /// <summary>By file, then by place.</summary>
    public static int Compare(SourceError a, SourceError b)
    {
        int byFile = string.CompareOrdinal(a.File, b.File), byPlace = (a.Line, a.Column).CompareTo((b.Line, b.Column));
        return byFile != 0 ? byFile : byPlace != 0 ? byPlace : string.CompareOrdinal(a.Text, b.Text);
    }
}
