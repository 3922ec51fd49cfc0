/*
 * Holds one empty class, without members or behaviour.
 */
namespace Analyzers;

internal static class Placeholder { }
