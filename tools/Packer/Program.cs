using System.Globalization;
using Packer;

CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
// Each fault is one line. What the game would log of it goes nowhere.
var faults = Console.Error;
Console.SetError(TextWriter.Null);
return Packing.Run(args, Console.Out, faults);
