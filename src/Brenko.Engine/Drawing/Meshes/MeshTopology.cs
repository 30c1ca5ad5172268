/*
 * Says whether indices join corners in threes or in pairs.
 */
namespace Brenko.Engine;

public enum MeshTopology { Triangles, Lines }
