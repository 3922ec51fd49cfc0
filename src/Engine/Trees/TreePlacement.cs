namespace Engine;

/// <summary>Where a file has placed another template.</summary>
/// <param name="Number">counts the places of the file</param>
internal sealed record TreePlacement(string File, int Number, string Template, SceneObject Object);
