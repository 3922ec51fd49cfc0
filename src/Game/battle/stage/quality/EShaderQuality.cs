namespace Vandrix;

/// <summary>Which of its two sets of materials a stage wears.</summary>
public enum EShaderQuality { None, Low, High }
