using System.Runtime.CompilerServices;

namespace Gemvault.Desktop.Tests;

/// <summary>A test in a real window. It is skipped on other systems than Linux, and where a program for it is missing.</summary>
public sealed class LinuxFactAttribute : FactAttribute
{
    public LinuxFactAttribute([CallerMemberName] string test = "") => Installation.Skip(this, test, Installation.WhatWindowsLack);
}
