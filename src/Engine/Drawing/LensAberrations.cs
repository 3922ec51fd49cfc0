namespace Engine;

/// <summary>Coloured edges of a cheap lens. The game keeps it switched off on every machine, so it has no picture.</summary>
public sealed class LensAberrations : PictureEffect;
